/*
 * Downloads a JSON dictionary of bundles and stores it in the user model. Without an
 * "asset-bundles" address, Execute returns at once. Otherwise a good answer, a failed request,
 * unreadable JSON and the timeout all end in Release, so the login goes on in each case.
 */
using System.Text.Json;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Fetches the address of additional pictures and sounds. A failure doesn't stop the login.</summary>
public sealed class AssetBundleCommand(LoginSettings settings, LoginTools tools, UserModel userModel, IHttpClient http) : LoginStep(settings, tools)
{
    public override void Execute()
    {
        Logger.I("[AssetBundleCommand] Command executing...");
        if (userModel.Files?.GetValueOrDefault("asset-bundles") is not { } address)
        {
            Logger.I("[AssetBundleCommand] AssetBundles Category not found.");
            return;
        }
        Begin();
        http.Send(new HttpRequest(address, RequestMethod.GET).EnableLog(), Read, error => GoOn($"Bundle Request Failed: {error.Text}"));
    }

    protected override void CommandTimeouted() => GoOn("Command timed out.");

    void Read(HttpResponse response)
    {
        // An answer that comes after the timeout mustn't change the model any more.
        if (!IsRetained) return;
        try
        {
            userModel.Bundles = JsonSerializer.Deserialize<Dictionary<string, BundleModel>>(response.Text);
            Release();
        }
        catch (JsonException) { GoOn($"Serialization Exception: {response.Text}"); }
    }

    void GoOn(string fault)
    {
        // Logged only while the command still waits, so a request that fails after the timeout
        // doesn't report a second error.
        if (IsRetained) Logger.E($"[AssetBundleCommand] {fault}");
        Release();
    }
}
