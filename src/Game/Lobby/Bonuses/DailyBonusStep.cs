using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Opens the daily wheel when the player enters the lobby, if the login response contains one.</summary>
public sealed class DailyBonusStep : IArrivalStep
{
    const string Music = "Daily bonus background";
    const int Coins = 5;

    readonly Stage stage;
    readonly UserModel userModel;
    readonly GameModel game;
    readonly DailyBonusService service;
    readonly SettingsModel settings;
    readonly IAudioManager audio;
    readonly AdsTools ads;
    readonly PlayLobbyCoinAnimationSignal flyCoins;
    DailyBonusController? wheel;

    public DailyBonusStep(Stage stage, UserModel userModel, GameModel game, DailyBonusService service, SettingsModel settings, IAudioManager audio,
        AdsTools ads, PlayLobbyCoinAnimationSignal flyCoins, UserSettingsSignal settingsChanged)
    {
        this.stage = stage;
        this.userModel = userModel;
        this.game = game;
        this.service = service;
        this.settings = settings;
        this.audio = audio;
        this.ads = ads;
        this.flyCoins = flyCoins;
        settingsChanged.Add(PlayMusic);
    }

    /// <summary>The panels of the lobby that was opened last.</summary>
    public Node? Panels { get; set; }

    public float TimeLimit => 0;

    public void Show(Action done)
    {
        if (userModel.popupData is not { HasDailyBonus: true } popups || game.isGameInProgress || Panels is not { Gone: false } panels)
        {
            done();
            return;
        }
        wheel = panels.Add(new DailyBonusController(audio, ads.Logger, ads));
        wheel.Claimed += Claim;
        wheel.Interrupted += Interrupt;
        wheel.Left += () =>
        {
            userModel.ResetDailyBonus(); // the next login brings it again if it wasn't claimed
            End();
            done();
        };
        wheel.Initialize(popups.dailybonus!);
        PlayMusic();
    }

    void Claim(SKPoint from)
    {
        var view = wheel!.Size;
        flyCoins.Dispatch(new Vector2(from.X, from.Y) / view, Coins, () => { });
        audio.PlaySfx("Daily bonus coins fly");
        service.ClaimDailyBonus();
        userModel.ResetDailyBonus(); // a table may open before the wheel has left
    }

    // The player may have accepted an invitation instead of collecting the bonus. If he hasn't spun the wheel, he finds it again when he
    // comes back to the lobby. After a logout or the end of the game, his next login brings it again.
    void Interrupt()
    {
        bool playsOn = userModel.IsUserLoggedIn && !stage.Root.Gone;
        if (wheel!.HasUncollectedBonus && playsOn)
        {
            service.ClaimDailyBonus();
            userModel.ResetDailyBonus();
        }
        End();
    }

    // Also called when the settings arrive from the server while the wheel is open.
    void PlayMusic()
    {
        if (wheel is { IsOpen: true, Gone: false } && settings.Music && audio.Music != Music) audio.PlayMusic(Music);
    }

    void End()
    {
        audio.StopMusic(Music);
        if (settings.Music) audio.PlayMusic();
    }
}
