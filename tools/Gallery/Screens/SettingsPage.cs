/*
 * Shows the settings in the lobby and at a table, the test screen and the developers' panel. The
 * lobby pages replace only Play, so the lobby is filled behind them as usual; the table page first
 * gives the colour service its goods, which the panel offers. Switches and buttons act on local
 * values or do nothing.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Look;
using Quellin.Protocol;
using static Quellin.Protocol.GetCashItemsInfoResponse;

namespace Quellin.Gallery;

/// <summary>The settings in the lobby, with all links and with fewer; then the rules.</summary>
sealed class SettingsPage() : LobbyPage("Settings")
{
    public override float[] Moments => [0.9f, 1.5f, 2.9f, 3.9f, 4.2f, 5];

    /// <summary>
    /// Only the construction matters, so the object is discarded. It happens here because OnCreate
    /// comes before OnStart, which runs Play and opens the settings.
    /// </summary>
    protected override void OnCreate() => _ = new Panels(Stage!, new Silence(), new Silence());

    protected override IEnumerator<Wait> Play()
    {
        var settings = Add(new SettingsView());
        settings.Offer(Switch(Icon.Sound, "Sound"), Switch(Icon.Music, "Music", on: false), Switch(Icon.Vibration, "Vibration"),
            Switch(Icon.Bell, "Notifications"), Switch(Icon.Table, "Invitations to tables"));
        settings.Account.Show(LoginPlatform.FACEBOOK, 48201733);
        settings.Account.Picture.Show(Avatar.Nora);
        settings.ShowLinks(newTerms: false, newPrivacy: true, withData: true, "DO NOT SELL\nMY INFO");
        settings.Open();
        yield return Wait.For(1);
        settings.ShowLinks(newTerms: false, newPrivacy: false, withData: true, sharing: "");
        yield return Wait.For(1);
        // The rules are a part of the settings view, so they and their tabs are found from there.
        settings.Find<RulesView>()!.Open();
        settings.Find<TabBar>()!.Selected = 2;
        yield return Wait.For(1);
        settings.Find<TabBar>()!.Selected = 3;
        yield return Wait.For(1);
        Tap(settings.Find<Button>("Next")!);
    }

    void Tap(Node node)
    {
        Stage!.Press(node.Middle);
        Stage.Release(node.Middle);
    }

    /// <summary>
    /// Both functions capture the same parameter, so reading the setting returns what was last
    /// written. Each call has its own value, which is gone with the page.
    /// </summary>
    static Setting Switch(Icon sign, string name, bool on = true) => new(sign, name, () => on, now => on = now);
}

/// <summary>The settings at a table.</summary>
sealed class TableSettingsPage() : TablePage("Table settings")
{
    protected override IEnumerator<Wait> Play()
    {
        // Id takes the value before the increment, the lines below it the value after. The first
        // colour has Id 5 but sees 6: free, without time limit, the default. The next has Id 6,
        // sees 7 and costs 140. The colour with Id 10 sees 11 and is free too.
        int id = 5;
        var colors = Felt.Colors.Select(color => new TableColorPrint
        {
            Id = id++,
            Price = id is 6 or 11 ? 0 : 20 * id,
            TimeDays = id == 6 ? 0 : 7,
            SortOrder = id,
            PropertiesPrint = new() { Color = $"#{color.Lit.Red:X2}{color.Lit.Green:X2}{color.Lit.Blue:X2}" },
            IsDefault = id == 6
        });
        // Select is lazy and counts id up as it runs, so it may be enumerated only once; the
        // spread does that. Colours 7 and 9 are owned, for 6 days 22 hours 40 minutes and for
        // about 83 minutes.
        Get<ITableColorService>().Initialize([.. colors], [new() { Id = 7, RemainingSeconds = 600_000 }, new() { Id = 9, RemainingSeconds = 5_000 }]);
        Scene.Add(new SettingsPanel()).Open();
        yield return Wait.For(1);
    }
}

/// <summary>The screen on which developers test the Halvex library.</summary>
sealed class TestPage : Page
{
    public TestPage() : base("Test screen") => Add(new TestView());
}

/// <summary>The developers' panel, which every scene has.</summary>
sealed class DeveloperPage() : LobbyPage("Developer panel")
{
    public override float[] Moments => [0.5f];

    protected override IEnumerator<Wait> Play()
    {
        (string, Kind, Action)[] deeds =
            [("Switch server", Kind.Secondary, Nothing), ("Clear data", Kind.Danger, Nothing), ("Free resources", Kind.Secondary, Nothing)];
        Add(new CheatPanel("1.0.0 (1)", ServerType.Test, deeds) { UserId = "48201733" }, Place.TopRight(40, 120).ByEdge);
        // Nothing changes after the panel is there, but the method needs a yield to be an
        // iterator.
        yield break;
    }

    static void Nothing() { }
}
