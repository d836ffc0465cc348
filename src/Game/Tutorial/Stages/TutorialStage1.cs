/*
 * Reveals the four seats of a table without a hand, all at once: the first Reveal is appended and
 * the others are joined to it. Partners get opposite vertical offsets of 300, the other pair
 * horizontal ones of 200.
 */
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Shows who plays with whom: partners sit opposite each other.</summary>
sealed class TutorialStage1 : TutorialStage
{
    public override string Text =>
        "Quellin is for 4 players which is played in pairs.\nPlayers sitting opposite of each other are partners.";

    public override void Play(Timeline sequence)
    {
        var table = Add(new TutorialTable(Sound));
        sequence.Append(table.Seat(ProfilePosition.TOP).Reveal(new(0, 300)))
            .Join(table.Seat(ProfilePosition.RIGHT).Reveal(new(200, 0)))
            .Join(table.Seat(ProfilePosition.BOTTOM).Reveal(new(0, -300)))
            .Join(table.Seat(ProfilePosition.LEFT).Reveal(new(-200, 0)));
    }
}
