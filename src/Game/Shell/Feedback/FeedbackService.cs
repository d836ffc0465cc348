/*
 * Sends the feedback form in three steps. A background task reads both logs and encodes the
 * screenshot, then a callback posted to the stage builds the request and sends it. The answer
 * either clears the draft and thanks the player, or leaves the draft for another attempt and
 * apologises.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Halvex.Web;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The content of the feedback form.</summary>
public sealed record FeedbackModel(string Email, string Category, string Message, SharedImage? Screenshot);

/// <summary>Sends feedback to the server, with the logs and a description of the player's computer.</summary>
public sealed class FeedbackService(QuellinHttpClient http, HttpRequestManager requests, UserModel userModel, BuildInfo build, Stage stage,
    PendingWork pendingWork, IKeltraLogger logger, [FromKeyedServices(LogFileType.Iap)] IKeltraLogger purchaseLogger, INotificationService notifications,
    GameServer server, Drafts drafts)
{
    const int Quality = 80; // quality of the JPEG file

    public void SendFeedback(FeedbackModel form)
    {
        // Taken before the task starts, because the form closes right after this call and the
        // image is still needed for encoding. LetGo below is its counterpart.
        form.Screenshot?.Keep();
        pendingWork.Add(Task.Run(() =>
        {
            // Both logs are joined first, so that the mask covers the purchase log too.
            string logs = Secrets.Mask($"{logger.ReadLogs()}\n--- IAP LOGS ---\n\n{purchaseLogger.ReadLogs()}");
            string picture = Encode(form.Screenshot);
            stage.Post(() =>
            {
                form.Screenshot?.LetGo();
                Send(form, logs, picture);
            });
        }));
    }

    void Send(FeedbackModel form, string logs, string picture)
    {
        var request = requests.Post("send_feedback")
            .AddFormField("email", form.Email)
            .AddFormField("category", form.Category)
            .AddFormField("userid", userModel.user.uid ?? "")
            .AddFormField("message", form.Message)
            .AddFormField("os", build.OperatingSystem)
            .AddFormField("game_version", BuildInfo.Version)
            .AddFormField("screenshot_data", picture)
            .AddFormField("logs", logs)
            .AddFormField("architecture", DeviceInfo.DeviceModel)
            .EnableLog();
        // The apology covers a missing response, one that can't be parsed, and one that reports a
        // failure.
        http.Send<ActionResponse>(request, _ => ThankFor(form),
            (_, _) => notifications.Apologise());
    }

    void ThankFor(FeedbackModel form)
    {
        // The player may have written something new before the answer came. If "Hello" was sent
        // and the draft is now "Hello again", the draft stays.
        if (drafts.Feedback == form.Message) drafts.Feedback = "";
        string next = server.HttpBase.IsLoopback ? "It has been saved on this computer." : "Our customer support will check your feedback soon.";
        notifications.AddNotification(new NotificationModel($"Thank you for your feedback.\n{next}") { icon = Icon.Check });
    }

    static string Encode(SharedImage? screenshot)
    {
        // The field screenshot_data is sent even without a screenshot, but empty.
        if (screenshot == null) return "";
        using var file = screenshot.Image.Encode(SKEncodedImageFormat.Jpeg, Quality);
        return Convert.ToBase64String(file.AsSpan());
    }
}
