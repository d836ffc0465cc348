/*
 * Tests how KeltraDirector changes scenes: the order of events, the curtain, parameters, failures
 * and leftover listeners. The constructor builds the services, a ViewBinder and a director with
 * four scenes. A Witness under the stage root outlives the scenes and writes down their events.
 * The tests call ChangeScene, let the stage run if a cover is involved, and compare the record
 * with what they expect.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework.Tasks;
using Quellin.Wiring;
using static Quellin.Framework.KeltraDirector;
using static Quellin.Framework.SceneEventType;

namespace Quellin.Framework.Tests;

public sealed class SceneTests : IDisposable
{
    readonly Stage stage = new();
    readonly LogBook log = new();
    readonly NetworkService network;
    readonly BindingTable table;
    readonly IServiceProvider game;
    readonly KeltraDirector director;
    readonly Witness witness;

    public SceneTests()
    {
        network = new(new TCPSocket(stage.Clock, log), new RoutineRunner(stage, log), new TaskService(stage, log),
            new(stage.Clock), stage.Clock, log, new(), new(), new(), new());
        table = new((where, fault) => log.E(where, fault));
        table.On<ScoreSignal>();
        table.Mediate<Table, TableMediator>();
        // TableMediator asks for this test in its constructor. The director field is still empty
        // here, which does no harm because the mediator reads it only when its event arrives.
        table.AddSingleton(this);
        game = table.Build();
        // ViewBinder and director must share this binder: the director raises scene events on it,
        // and methods marked with SceneEvent get them from there.
        var events = new SceneEventBinder(log);
        _ = new ViewBinder(stage, game, events);
        // The factories run when a scene is opened, so "broken" throws during a change and not
        // here. Only "help" is additive and leaves the scene below it in place.
        SceneMeta[] scenes =
        [
            new("lobby", () => new Node()),
            new("table", () => new Table()),
            new("help", () => new Node(), IsAdditive: true),
            new("broken", () => throw new InvalidDataException("Torn.")),
        ];
        director = new(new Layers(stage), scenes, network, events, log);
        witness = stage.Root.Add(new Witness(network));
    }

    public void Dispose() => stage.Dispose();

    sealed class ScoreSignal : Signal<int>;

    sealed class Table : Node
    {
        public string? Answer { get; set; }
    }

    sealed class TableMediator(Table view, ScoreSignal score, SceneTests test) : Mediator
    {
        /// <summary>
        /// The handler does nothing; it gives the mediator one listener that the last test can
        /// count while the table is open.
        /// </summary>
        protected override void OnRegister() => Listen(score, _ => { });

        [SceneEvent("table", Loaded)]
        public void OnJoinTable() => view.Answer = test.director.ConsumeParameter<string>("answer");

        [SceneEvent("table", Shown)]
        public void OnShown() => throw new InvalidDataException(view.Answer);
    }

    /// <summary>Survives scene changes and records their events, with a bar if messages from the server could be received.</summary>
    sealed class Witness(INetworkService network) : Node
    {
        public List<string> Told { get; } = [];

        [SceneEvent("lobby", Loading)] public void A() => Tell("+lobby");
        [SceneEvent("lobby", Loaded)] public void B() => Tell("lobby loaded");
        [SceneEvent("lobby", Shown)] public void C() => Tell("lobby shown");
        [SceneEvent("lobby", Unloading)] public void D() => Tell("lobby goes");
        [SceneEvent("lobby", Unloaded)] public void E() => Tell("-lobby");
        [SceneEvent("table", Loading)] public void F() => Tell("+table");
        [SceneEvent("table", Loaded)] public void G() => Tell("table loaded");
        [SceneEvent("table", Shown)] public void H() => Tell("table shown");

        void Tell(string what) => Told.Add(network.serverReceiveEnable ? "| " + what : what);
    }

    /// <summary>
    /// With a cover the old scene goes before the new one is created. Without one (None) the new
    /// scene is loaded first and the old one goes afterwards. No expected entry has a bar, so
    /// receiving must be off during each event, and the test then checks that it is on again.
    /// </summary>
    [Theory]
    [InlineData(LoadingType.Default, "lobby goes, -lobby, +table, table loaded, table shown")]
    [InlineData(LoadingType.TreasureHuntSolo, "lobby goes, -lobby, +table, table loaded, table shown")] // without a cover
    [InlineData(LoadingType.None, "+table, table loaded, lobby goes, -lobby, table shown")]
    public void Scenes_change_in_order_while_server_messages_wait(LoadingType type, string order)
    {
        director.ChangeScene("lobby");
        Assert.Equal("+lobby, lobby loaded, lobby shown", string.Join(", ", witness.Told)); // the first scene needs no cover
        witness.Told.Clear();
        director.ChangeScene("table", loadingType: type);
        stage.Run(3);
        Assert.Equal(order, string.Join(", ", witness.Told));
        Assert.True(network.serverReceiveEnable);
        Assert.Equal(("table", 1), (director.TopScene, director.StackCount));
        // Nothing is hit in the corner, so the curtain is gone. The next test finds the
        // CurtainController at the same point.
        Assert.Null(stage.At(new(5, 5)));
    }

    [Fact]
    public void The_curtain_is_closed_while_the_scene_changes_and_waits_for_steady_frames()
    {
        director.ChangeScene("lobby");
        director.ChangeScene("table");
        // After 0.35 seconds the curtain already covers the corner, but the lobby is still on top.
        // The change has to come before 0.55 seconds in all.
        stage.Run(0.35);
        Assert.Equal("lobby", director.TopScene);
        Assert.IsType<CurtainController>(stage.At(new(5, 5)));
        stage.Run(0.2);
        Assert.Equal("table", director.TopScene);
        // These frames add up to 4 seconds and still don't open the curtain, so elapsed time alone
        // isn't enough.
        for (int i = 0; i < 10; i++) stage.Step(0.4f); // the first frames take long
        Assert.DoesNotContain("table shown", witness.Told);
        stage.Run(1);
        Assert.Contains("table shown", witness.Told);
    }

    [Fact]
    public void A_scene_gets_its_own_data_although_another_change_was_requested()
    {
        director.ChangeScene("lobby");
        director.ChangeScene("table", new() { ["answer"] = "seat 2" });
        stage.Run(0.2);
        director.ChangeScene("lobby"); // ignored, because it is already on top
        // Comes without data while the first change to the table is still under way, and must not
        // wipe out that change's "seat 2".
        director.ChangeScene("table");
        stage.Run(0.8);
        Assert.Equal("seat 2", stage.Root.Find<Table>()!.Answer);
        // The mediator consumed the answer when the table was loaded, so a second read finds
        // nothing. "room" was never set and gives the default of int, 0.
        Assert.Null(director.ConsumeParameter<string>("answer"));
        Assert.Equal(0, director.GetParameter<int>("room"));
    }

    [Fact]
    public void A_scene_that_fails_to_open_does_not_block_the_next_one()
    {
        director.ChangeScene("lobby");
        director.ChangeScene("broken");
        director.ChangeScene("table"); // its mediator fails, too
        stage.Run(5);
        Assert.Equal("table", director.TopScene);
        Assert.True(network.serverReceiveEnable);
        // One error comes from the factory of "broken", the other from TableMediator.OnShown.
        Assert.Equal(2, log.Lines.Count(line => line[0] == 'E'));
    }

    [Fact]
    public void A_scene_on_top_of_another_uncovers_it_again()
    {
        director.ChangeScene("lobby");
        director.ChangeScene("help", loadingType: LoadingType.None);
        Assert.Equal(("help", "lobby"), (director.TopScene, director.PreviousScene));
        director.UnloadTopScene();
        director.UnloadTopScene(); // ignored, because it is the last scene
        Assert.Equal("lobby", director.TopScene);
        // The lobby is shown twice: on opening, while receiving is off, and after "help" was
        // unloaded, with receiving on, hence the bar.
        Assert.Equal(["lobby shown", "| lobby shown"], witness.Told.Where(line => line.EndsWith("shown")));
    }

    [Fact]
    public void Scenes_leave_no_listener_behind()
    {
        // Opens lobby, table, lobby, table, lobby. Without a cover each change is finished when
        // the call returns, so the listeners can be counted at once: 1 with the table, 0 with the
        // lobby. The table is loaded twice, and a Witness bound more than once would record more
        // than two.
        for (int i = 0; i < 5; i++)
        {
            director.ChangeScene(i % 2 == 0 ? "lobby" : "table", loadingType: LoadingType.None);
            Assert.Equal(i % 2, table.Signals(game).Sum(signal => signal.ListenerCount));
        }
        Assert.Equal(2, witness.Told.Count(line => line == "table loaded"));
    }
}
