/*
 * Tests what Preferences keeps from one run to the next, and what BuildInfo makes of it and of the
 * device's locale. InOneRun opens a data folder in a temporary directory, passes Preferences to
 * the test and closes both again, so a second call acts as the next start of the game. Dispose
 * deletes the directory.
 */
using Quellin.Engine;
using Quellin.Halvex.Web;

namespace Quellin.Framework.Tests;

public sealed class BuildTests : IDisposable
{
    enum Room { Classic, Vip }

    readonly Stage stage = new();
    readonly string path = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        stage.Dispose();
        Directory.Delete(path, recursive: true);
    }

    void InOneRun(Action<Preferences> run)
    {
        Assert.True(DataFolder.TryOpen(path, out var folder));
        // The inner using ends first, so the preferences are disposed while their folder is still
        // open.
        using (folder)
        using (var preferences = new Preferences(stage, folder)) run(preferences);
    }

    static BuildInfo Info(Preferences preferences, string locale = "hu-HU") =>
        new(preferences, new DeviceInfoDesktop("", "id", locale, () => default));

    [Fact]
    public void Only_the_first_start_on_a_computer_is_a_first_run()
    {
        InOneRun(preferences => Assert.True(Info(preferences).IsFirstRun));
        InOneRun(preferences => Assert.False(Info(preferences).IsFirstRun));
    }

    /// <summary>
    /// Norwegian "nb" becomes "no". An unknown language gives an empty code, but a missing locale
    /// gives "en".
    /// </summary>
    [Theory]
    [InlineData("hu-HU", "hu"), InlineData("nb-NO", "no"), InlineData("ga", ""), InlineData("", "en")]
    public void The_language_has_two_letters_if_the_game_knows_it(string locale, string code) =>
        InOneRun(preferences => Assert.Equal(code, Info(preferences, locale).LanguageCode));

    [Fact]
    public void Stored_values_are_read_back_and_damaged_ones_become_the_default()
    {
        var time = new DateTime(2030, 1, 2, 3, 4, 5, DateTimeKind.Utc);
        InOneRun(preferences =>
        {
            preferences.SetLong("long", long.MaxValue);
            preferences.SetDateTime("time", time);
            preferences.SetEnum("room", Room.Vip);
            preferences.Set("damaged", "12x");
            preferences.Set("two", 2);
            preferences.IncrementInt("starts", 3);
        });
        InOneRun(preferences =>
        {
            // "12x" is stored but is no number, so the caller's default 7 comes back.
            Assert.Equal((long.MaxValue, 7), (preferences.GetLong("long", 0), preferences.GetLong("damaged", 7)));
            Assert.Equal((time, DateTimeKind.Utc), (preferences.GetDateTime("time"), preferences.GetDateTime("time").Kind));
            Assert.Equal((Room.Vip, Room.Classic), (preferences.GetEnum("room", Room.Classic), preferences.GetEnum("damaged", Room.Classic)));
            // A stored 2 is read as false although the default is true; only the missing key gives
            // the default.
            Assert.Equal((false, true), (preferences.GetBool("two", true), preferences.GetBool("missing", true)));
            // IncrementInt returns the new value: 3 from the previous run plus 1.
            Assert.Equal(4, preferences.IncrementInt("starts", 1));
        });
    }
}
