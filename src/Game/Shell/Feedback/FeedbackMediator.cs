/*
 * Moves the form's content between FeedbackView and Drafts, and passes it to FeedbackService when
 * the player sends it. Opening fills the form from the drafts, and closing stores it there.
 */
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class FeedbackMediator(FeedbackView view, FeedbackService service, UserModel userModel, SettingsModel settings, GameServer server,
    Drafts drafts) : Mediator
{
    /// <summary>
    /// Keeps the closing handler from writing back a message that the service may have cleared
    /// already.
    /// </summary>
    bool isSent;

    protected override void OnRegister()
    {
        view.Opened += Show;
        view.Closed += () =>
        {
            drafts.Email = view.Email;
            if (!isSent) drafts.Feedback = view.Message;
        };
        view.SendClicked += Send;
        if (server.HttpBase.IsLoopback) view.Notice = "Saved in the server's folder on this computer. Nobody receives it.";
    }

    void Show()
    {
        isSent = false;
        view.Message = drafts.Feedback;
        view.Email = drafts.Email;
        // A null email leaves the field empty; an empty one is replaced by the address in the
        // settings.
        if (view.Email == "" && userModel.email != null) view.Email = userModel.email != "" ? userModel.email : settings.GetEmail();
    }

    // The text is cleared only when the server has it.
    void Send()
    {
        isSent = true;
        // Stored before sending, because the service compares the draft with the sent message.
        drafts.Feedback = view.Message;
        settings.SetEmail(view.Email);
        service.SendFeedback(new(view.Email, view.Category, view.Message, view.ScreenshotImage));
        view.Close();
    }
}
