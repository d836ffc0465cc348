using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Shows one of the game's own videos in place of an advertisement. It counts as finished when the server has paid the reward.
/// </summary>
public sealed class VideoPlayer(Layers layers, Stage stage, KeltraDirector director, QuellinHttpClient http,
    HttpRequestManager requests)
{
    const float NoFillSeconds = 30, BetweenTries = 1; // seconds
    const int Tries = 3;

    bool isStarted, isBusy;
    double noFillUntil;

    public void Start() => isStarted = true;

    public PlacementState StateOf(string placement) =>
        !isStarted || placement == "" ? PlacementState.NotAvailable
        : isBusy ? PlacementState.Waiting
        : stage.Time < noFillUntil ? PlacementState.NoFill
        : PlacementState.Ready;

    /// <param name="viewer">The player and the place, as the server expects them.</param>
    /// <param name="reward">0 if the reward isn't chips.</param>
    public void Show(string placement, string viewer, int reward, Action onStart, Action<ShowResult> callback)
    {
        if (StateOf(placement) != PlacementState.Ready)
        {
            callback(ShowResult.Failed);
            return;
        }
        isBusy = true;
        string scene = director.TopScene;
        http.Send<StartReply>(requests.Post("video_start").AddFormField("sid", viewer), reply =>
        {
            string ticket = reply.video_start!.ticket ?? "";
            if (ticket == "")
            {
                noFillUntil = stage.Time + NoFillSeconds;
                End(ShowResult.Failed);
                return;
            }
            if (director.HasLeft(scene)) // a late video must not cover a game that has begun meanwhile
            {
                End(ShowResult.Skipped);
                return;
            }
            onStart();
            VideoWindow window = null!;
            window = layers.Foreground.Add(
                new VideoWindow(reward, onEnd: () => Collect(ticket, Tries, Close), onSkip: () => Close(ShowResult.Skipped)));

            void Close(ShowResult result)
            {
                window.Close();
                End(result);
            }
        }, (_, _) => End(ShowResult.Failed));

        void End(ShowResult result)
        {
            isBusy = false;
            callback(result);
        }
    }

    void Collect(string ticket, int tries, Action<ShowResult> end) => http.Send<ActionResponse>(
        requests.Post("video_end").AddFormField("ticket", ticket),
        _ => end(ShowResult.Finished),
        (_, _) =>
        {
            if (tries > 1) stage.Root.After(BetweenTries, () => Collect(ticket, tries - 1, end));
            else end(ShowResult.Failed);
        });

    sealed record Ticket(string? ticket);

    sealed class StartReply : IHttpApiResponse
    {
        public Ticket? video_start { get; set; }
        public bool IsSuccess() => video_start != null;
    }
}
