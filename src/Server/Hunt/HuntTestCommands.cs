/*
 * Adds test commands that bring about states of the hunt without the usual wait or play: the end
 * or change of an event, a run at a chosen step, a chest's deadline, a finished game.
 */
namespace Quellin.Server;

static class HuntTestCommands
{
    public static void Register(Routes routes, Loop loop, People people, HuntCalendar calendar)
    {
        routes.TestCommand("hunt", words =>
        {
            if (words.Word(0) == "end") calendar.EndIn(words.Number(1));
            else if (words.Word(0) == "next") BeginNext();
            else throw new ArgumentException("\"hunt end SECONDS\" or \"hunt next\"");
        });
        routes.TestCommand("run", words =>
        {
            // Replaces his present run, and takes no fee.
            var run = HuntRun.Begin(calendar.EventId, words.Number(1), words.Number(2), loop.Now);
            run.IsUnderWay = HuntCalendar.IsInside(words.Person(0));
            words.Person(0).Account.Hunt.Run = run;
        });
        routes.TestCommand("chest", words =>
        {
            if (words.Person(0).Account.Hunt.Run is { } run) run.ChestEnd = loop.Now.AddSeconds(words.Number(1));
        });
        routes.TestCommand("finish", words => words.Person(0).Table?.Finish(words.Person(0), won: words.Word(1) == "won"));

        void BeginNext()
        {
            // Those inside are sent away before the new event begins, so that they don't stay on
            // the map of the old one.
            foreach (var person in people.All.Where(HuntCalendar.IsInside)) TreasureHunt.SendAway(person);
            calendar.Begin();
        }
    }
}
