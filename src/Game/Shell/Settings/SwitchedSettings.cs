using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>A setting that can be switched on and off.</summary>
public sealed record Setting(Icon Sign, string Name, Func<bool> Read, Action<bool> Write);

/// <summary>The settings that have a switch. Each change is sent to the server.</summary>
public sealed class SwitchedSettings(SettingsModel model, UserSettingsRequestSignal request, IAudioManager audio, Stage stage)
{
    public Setting Sound => Make(Icon.Sound, "Sound", () => model.Sound, on =>
    {
        model.Sound = on;
        if (on) audio.PlaySfx("Button click"); // the switch's own click was still muted
    });

    public Setting Chat => Make(Icon.Chat, "Chat", () => model.Chat, on => model.Chat = on);
    public Setting Notifications => Make(Icon.Bell, "Notifications", () => model.Notifications, on => model.Notifications = on);
    public Setting Challenge => Make(Icon.Table, "Invitations to tables", () => model.Challenge, on => model.Challenge = on);

    // Only switching off has an immediate effect: the music starts again when the server has answered.
    public Setting Music => Make(Icon.Music, "Music", () => model.Music, on =>
    {
        if (!on) audio.StopMusic(); // before it is muted, so that it fades out
        model.Music = on;
    });

    // A computer can't vibrate, so the window asks for attention instead.
    public Setting Vibration => Make(Icon.Vibration, "Vibration", () => model.Vibration, on =>
    {
        model.Vibration = on;
        if (on) stage.Alert();
    });

    Setting Make(Icon sign, string name, Func<bool> read, Action<bool> write) => new(sign, name, read, on =>
    {
        if (on == read()) return;
        write(on);
        request.Dispatch(true);
    });
}
