/*
 * Plays the part of the Facebook SDK with accounts from a JSON file, which is read once on
 * creation and written after each sign-in, sign-out or newly granted permission. The methods share
 * the saved object; Account and Token are worked out from it on each read, so they follow a change
 * at once. LogIn shows a name dialog if nobody is signed in, and otherwise asks only for missing
 * permissions. CallGraph sends Graph calls to the local server with the account's token, while app
 * requests only open a dialog and get a random request id.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Replaces Facebook when the game runs on a local server. Each name is an account. The accounts, and which of them is signed in, are stored
/// in the game's folder. The local server answers the calls of the Graph API. The dialogs are shown before all waiting popups.
/// </summary>
public sealed class FacebookStandIn(GameServer server, DataFolder folder, PopupManager popups, IHttpClient http) : IFacebookSdk
{
    const string File = "facebook.json", Friends = "user_friends";

    /// <summary>
    /// Makes a null in a non-nullable property, such as SignedIn, throw a JsonException. The option
    /// doesn't cover the items of a list, so Read looks for null accounts itself.
    /// </summary>
    static readonly JsonSerializerOptions Strict = new() { RespectNullableAnnotations = true };

    readonly Saved saved = Read(folder);

    public bool IsInitialized => server.HasFacebook;

    public FacebookToken? Token => Account is { } account ? new(account.Token, account.Id, account.Permissions) : null;

    public string GraphHost => $"{server.HttpBase}graph/";

    /// <summary>"LDU" means limited data use.</summary>
    public IReadOnlyList<string> DataProcessingOptions { get; private set; } = [];

    SavedAccount? Account => saved.Accounts.Find(account => account.Id == saved.SignedIn);

    public void Init(Action done) => done();

    public void LogIn(IReadOnlyCollection<string> permissions, Action<FacebookResult> done)
    {
        if (!IsInitialized) done(new("Facebook is not offered."));
        else if (Account is { } account) AskForPermissions(account, permissions, done);
        else
        {
            var dialog = new FacebookDialog { Priority = PopupPriority.IMMEDIATE, ClosesWithScene = true };
            dialog.SignedIn += (name, sharesFriends) =>
            {
                // Only the friends permission depends on the check box; the others that were asked
                // for are granted with the sign-in.
                SignIn(name, permissions.Where(permission => permission != Friends || sharesFriends));
                done(new(Text: "signed in"));
            };
            dialog.Cancelled += () => done(FacebookResult.Cancelled);
            dialog.Show(popups);
        }
    }

    public void LogOut()
    {
        saved.SignedIn = "";
        DataProcessingOptions = [];
        Save();
    }

    public void CallGraph(string path, Dictionary<string, string>? form, Action<FacebookResult> done)
    {
        // GraphHost ends with a slash, so a leading one is trimmed: "/me" becomes "graph/me".
        // Without a form the call is a GET. The token contains the player's name, which may have
        // characters unfit for a header, so it is escaped.
        var request = new HttpRequest(GraphHost + path.TrimStart('/'), form == null ? RequestMethod.GET : RequestMethod.POST)
            .AddHeader("Authorization", $"Bearer {Uri.EscapeDataString(Account?.Token ?? "")}");
        foreach (var (field, value) in form ?? []) request.AddFormField(field, value);
        // An HTTP failure comes back as a result with Error set, through the same callback as a
        // success.
        http.Send(request, answer => done(new(Text: answer.Text)), error => done(new(error.Text)));
    }

    public void SendAppRequest(AppRequest request, Action<FacebookResult> done)
    {
        if (request.To.Count > 0)
        {
            Show([]);
            return;
        }
        // A failed or unreadable answer gives an empty list, so the dialog still opens and the
        // player can leave it.
        CallGraph("/me?fields=friends.limit(100).fields(first_name,last_name,id)", null, answer =>
            Show(answer.Error == null ? ReadFriends(answer.Text) : []));

        void Show(List<FacebookUser> friends)
        {
            var dialog = new FacebookRequestDialog(request, friends) { Priority = PopupPriority.IMMEDIATE, ClosesWithScene = true };
            var result = FacebookResult.Cancelled; // also if the dialog closes with its scene
            // Only stores the result; done is called from onDismiss, which also covers the ways
            // out without a selection.
            dialog.Sent += chosen => result = new(RequestId: RandomId(), To: request.To.Count > 0 ? request.To : chosen);
            dialog.Show(popups, onDismiss: () =>
            {
                if (!popups.Contains(dialog)) done(result); // otherwise a more urgent popup has closed it for a while
            });
        }
    }

    public void SetDataProcessingOptions(string[] options, int country, int state) => DataProcessingOptions = options;

    void SignIn(string name, IEnumerable<string> permissions)
    {
        // Names are compared exactly, so "Max" and "max" are two accounts.
        var account = saved.Accounts.Find(other => other.Name == name);
        if (account == null)
        {
            string secret = RandomNumberGenerator.GetHexString(32, lowercase: true);
            account = new() { Name = name, Id = RandomId(), Token = $"{name}:{secret}" };
            saved.Accounts.Add(account);
        }
        // Replaces the old permissions, so a known account that signs in with the friends box
        // unticked loses that permission.
        account.Permissions = [.. permissions];
        saved.SignedIn = account.Id;
        Save();
    }

    void AskForPermissions(SavedAccount account, IReadOnlyCollection<string> permissions, Action<FacebookResult> done)
    {
        // If the account has "email" and the game asks for "email" and "user_friends", only
        // "user_friends" is missing. Except also drops duplicates, so none is stored twice.
        var missing = permissions.Except(account.Permissions).ToList();
        if (missing.Count == 0)
        {
            done(new(Text: "granted"));
            return;
        }
        // One question covers all missing permissions, and the text about friends wins if that one
        // is among them. Cancelling stores nothing.
        new OkCancelPopup(new()
        {
            Title = "Facebook",
            Content = missing.Contains(Friends) ? "The game wants to see your friends." : "The game wants to write on your page.",
            OkButtonTitle = "Allow",
            CancelButtonTitle = "Cancel",
            OkButtonCallback = () =>
            {
                account.Permissions.AddRange(missing);
                Save();
                done(new(Text: "granted"));
            },
            CancelButtonCallback = () => done(FacebookResult.Cancelled)
        })
        { Priority = PopupPriority.IMMEDIATE, ClosesWithScene = true }.Show(popups);
    }

    static List<FacebookUser> ReadFriends(string text)
    {
        try { return JsonSerializer.Deserialize<FacebookFriendsResponse>(text)?.friends?.data ?? []; }
        catch (JsonException) { return []; }
    }

    /// <summary>
    /// Both bounds have 15 digits and the upper one is excluded, so the id has 15 digits and no
    /// leading zero.
    /// </summary>
    static string RandomId() => Random.Shared.NextInt64(100_000_000_000_000, 999_999_999_999_999).ToString(CultureInfo.InvariantCulture);

    static Saved Read(DataFolder folder)
    {
        if (folder.Read(File) is not { } content) return new();
        try
        {
            var saved = JsonSerializer.Deserialize<Saved>(content, Strict) ?? new();
            // The exception is caught just below, so a list with a null account is treated like
            // broken JSON.
            return saved.Accounts.Contains(null!) ? throw new JsonException("An account is missing.") : saved;
        }
        catch (JsonException)
        {
            // Comes before the new state is returned, since the next Save writes to the same file
            // name.
            folder.SetAside(File);
            return new();
        }
    }

    void Save() => folder.Write(File, JsonSerializer.SerializeToUtf8Bytes(saved));

    sealed class Saved
    {
        public string SignedIn { get; set; } = "";
        public List<SavedAccount> Accounts { get; set; } = [];
    }

    sealed class SavedAccount
    {
        public string Name { get; set; } = "";
        public string Id { get; set; } = "";
        public string Token { get; set; } = "";
        public List<string> Permissions { get; set; } = [];
    }
}
