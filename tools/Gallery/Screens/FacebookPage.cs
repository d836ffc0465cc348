using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Gallery;

/// <summary>The sign-in at Facebook, as the local server knows it.</summary>
sealed class FacebookPage : Page
{
    public FacebookPage() : base("Facebook") => Add(new IntroScreen(hasFacebook: true), Place.All());

    protected override void OnStart() => new FacebookDialog().Show(new(new Layers(this), new Silence()));
}
