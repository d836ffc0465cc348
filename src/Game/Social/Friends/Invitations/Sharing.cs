/*
 * Takes the invitation from the server's settings to people outside the game. WebInviteFriend
 * mirrors the settings, where values may be missing; SharingModel.Update copies them and replaces
 * missing ones, so that readers get texts that aren't null. ISharingService receives these
 * finished texts, and EditorSharingService turns them into a web page, a mail or a text on the
 * clipboard.
 */
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The part of the server's settings that contains the invitation.</summary>
public sealed class WebInviteFriend
{
    public string? link { get; set; }
    public int[]? show_when_coins_lower_than { get; set; }
    public int show_cooldown_day { get; set; }
    public int show_amount_per_reset { get; set; }
    public int show_cooldown_reset_day { get; set; }
    public WebInviteFriendTexts? texts { get; set; }
}

public sealed class WebInviteFriendTexts
{
    public string? subject { get; set; }
    public string? text { get; set; }
}

/// <summary>The invitation that players send to people outside the game.</summary>
public sealed class SharingModel
{
    public string Link { get; set; } = "";
    public int[]? ShowWhenCoinsLowerThan { get; set; }
    public int ShowCooldownDay { get; set; }
    public int ShowAmountPerReset { get; set; }
    public int ShowCooldownResetDay { get; set; }
    public string Subject { get; set; } = "";
    public string Text { get; set; } = "";

    public string TextWithLink => $"{Text}\n\n{Link}";

    public void Update(WebInviteFriend? settings)
    {
        // Without settings the model keeps what it had.
        if (settings == null) return;
        Link = settings.link ?? "";
        ShowWhenCoinsLowerThan = settings.show_when_coins_lower_than ?? [0, 0];
        ShowCooldownDay = settings.show_cooldown_day;
        ShowAmountPerReset = settings.show_amount_per_reset;
        ShowCooldownResetDay = settings.show_cooldown_reset_day;
        // The link and the numbers have been taken over by now. If the texts are missing as a
        // whole, the earlier subject and text stay; if just one of them is missing, it becomes
        // empty.
        if (settings.texts is not { } texts) return;
        Subject = texts.subject ?? "";
        Text = texts.text ?? "";
    }
}

/// <summary>Passes an invitation to people outside the game.</summary>
public interface ISharingService
{
    void FacebookShare(string title, string text, string url);
    void TwitterShare(string text, string url);
    void MailShare(string subject, string body);

    /// <summary>For all other apps.</summary>
    void MoreShare(string text, string url);
}

/// <summary>Uses what a computer offers: web pages, the mail program and the clipboard.</summary>
public sealed class EditorSharingService(Stage stage, AppModel app, INotificationService notifications) : ISharingService
{
    /// <summary>
    /// The path is appended directly to the host, so the configured host must end with a slash.
    /// </summary>
    public void FacebookShare(string title, string text, string url) =>
        stage.Browser.Open($"{app.FacebookShareHost}sharer/sharer.php?u={Escape(url)}");

    public void TwitterShare(string text, string url) =>
        stage.Browser.Open($"{app.TwitterShareHost}share?text={Escape(text)}&url={Escape(url)}");

    public void MailShare(string subject, string body) => stage.Browser.Mail(subject, body);

    public void MoreShare(string text, string url)
    {
        // Nothing opens here, so the notification is what tells the player that the text is on the
        // clipboard.
        stage.Clipboard.Text = $"{text}\n\n{url}";
        notifications.AddNotification(new NotificationModel("Invitation copied.") { priority = NotificationPriority.Instant });
    }

    /// <summary>
    /// Without this, a character such as "&amp;" in a text would start a new parameter: "a&amp;b"
    /// becomes "a%26b".
    /// </summary>
    static string Escape(string text) => Uri.EscapeDataString(text);
}
