/*
 * Draws the logo and fades a tag below it in or out. SwitchState sets the tag's text before it
 * shows the tag; ShowDefaultLogo only hides it, so the old text stays readable during the fade.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The game's logo, with a tag for the kind of room that the player is in.</summary>
public sealed class LogoStateSwitcher : Node
{
    const float FadeTime = 0.21f;

    readonly Drawing tag;
    string room = "";

    public LogoStateSwitcher()
    {
        Size = new(220, 70);
        Add(new Drawing((canvas, area) => Marks.Logo(canvas, area.MidX, area.MidY, 196)), Place.All());
        tag = new(120, 24, (canvas, area) => Badges.Tag(canvas, area.MidX, area.MidY, room, Palette.Gold, Palette.Cocoa)) { Alpha = 0 };
        Add(tag, Place.Top(78));
    }

    public void SwitchState(RoomType type)
    {
        room = RoomCards.Name(FancyCarouselItem.KindOf(type));
        tag.Redraw();
        Fade(1);
    }

    public void ShowDefaultLogo() => Fade(0);

    void Fade(float alpha)
    {
        // A fade that is still running would pull the alpha towards its own target.
        tag.KillMotions();
        tag.FadeTo(alpha, FadeTime);
    }
}
