/*
 * Runs one check for each button of TestView: an HTTP request, a change of scene, or the log. The
 * button's text arrives through Clicked and selects the check, so the texts here must match those
 * of the view. Any other text does nothing.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class TestMediator(TestView view, IHttpClient http, IKeltraLogger logger, KeltraDirector director, DataFolder folder, AppModel app) : Mediator
{
    const int Lines = 10;

    /// <summary>
    /// Flips with each press of "logger": the first press writes the lines, the second prints the
    /// log, the third writes again.
    /// </summary>
    bool writes = true;

    protected override void OnRegister()
    {
        // This has no effect inside the game, which has initialized its log already.
        logger.Initialize(new() { Path = folder.Path(""), LogPrefix = "test-", RotationThreshold = 1024 });
        view.Clicked += OnButtonClicked;
    }

    void OnButtonClicked(string type)
    {
        if (type == "http") SendRequest(type);
        else if (type == "switchScreen") director.ChangeScene(QuellinScenes.SocketTestScene);
        else if (type == "logger") WriteOrRead();
    }

    void SendRequest(string type)
    {
        logger.D($"onButtonClicked type = {type}");
        http.Send(new(app.TestPage, RequestMethod.GET), answer => logger.D($"http onSuccess {answer.Text}"), error => logger.E($"http onError {error.Text}"));
    }

    void WriteOrRead()
    {
        if (writes)
            for (int i = 0; i < Lines; i++) logger.W($"line {i}");
        else Console.WriteLine(logger.ReadLogs());
        writes = !writes;
    }
}
