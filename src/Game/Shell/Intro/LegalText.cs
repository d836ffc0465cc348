using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The legal texts that a player accepts by signing in. The targets of the links are "tos" and "pp".</summary>
sealed class LegalText : Label
{
    const string Words = "By tapping a login button, you agree to Halvex's\n"
        + "<color=\"orange\"><link=\"tos\"><u><b>Terms of Service</b></u></link></color> and acknowledge our  "
        + "<color=\"orange\"><link=\"pp\"><u><b>Privacy Policy</b></u></link></color> applies.";

    public LegalText() : base("", Look.Text.Small, Palette.Paper, width: 700, align: Align.Center) => Show(Words);
}
