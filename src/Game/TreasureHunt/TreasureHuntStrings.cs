/*
 * Holds fixed texts for the treasure hunt as compile-time constants.
 */
namespace Quellin.Game;

static class TreasureHuntStrings
{
    public const string LastCall = "LAST CALL";
    public const string EventOverDuringRuntime = "Treasure Hunt event is over.\nTry to win next time.";
}
