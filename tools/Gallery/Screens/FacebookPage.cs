/*
 * Shows the sign-in dialog over the intro screen, with layers made on this page and a Silence for
 * sound.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>The Facebook sign-in of the local server.</summary>
sealed class FacebookPage : Page
{
    public FacebookPage() : base("Facebook") => Add(new IntroScreen(hasFacebook: true), Place.All());

    protected override void OnStart() => new FacebookDialog().Show(new(new Layers(this), new Silence()));
}
