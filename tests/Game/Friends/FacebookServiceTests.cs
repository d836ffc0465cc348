/*
 * Tests FacebookService with the test class itself as its SDK. Each SDK call that has a result
 * answers at once with the prepared answer, so callbacks have run before the service method
 * returns and can be checked on the next line. A test sets the answer, the token and IsInitialized
 * first, calls the service, and then reads from the asked list what reached the SDK. The world
 * only supplies the server, model and logger that the service needs.
 */
namespace Quellin.Game.Tests;

public sealed class FacebookServiceTests : IAsyncLifetime, IFacebookSdk
{
    readonly List<string> asked = [];
    World world = null!;
    /// <summary>
    /// Set in InitializeAsync, which xUnit awaits before each test.
    /// </summary>
    FacebookService service = null!;
    FacebookResult answer = new(Text: "{}");
    AppRequest? request;
    /// <summary>
    /// Becomes the Token when LogIn succeeds. Setting it to null plays a login that ends without an
    /// error but brings no token.
    /// </summary>
    FacebookToken? tokenAfterLogin = new("token", "42", ["user_friends", "publish_actions"]);

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        var game = world.Join();
        service = new(this, game.Get<GameServer>(), game.Get<AppModel>(), game.Get<IKeltraLogger>(), null!);
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Fact]
    public void Each_result_of_a_Facebook_login_has_its_own_code()
    {
        // The order matters, as each step builds on the state left by the one before: not
        // initialized, failed, cancelled, without a token, logged in, and logged in already.
        Assert.Equal(FacebookError.kErrorUninitializedFacebook, ErrorOf(error => service.Login(null, error)));
        IsInitialized = true;
        answer = new("No network");
        Assert.Equal(FacebookError.kErrorFacebookSdk, ErrorOf(error => service.Login(null, error)));
        answer = FacebookResult.Cancelled;
        Assert.Equal(FacebookError.kErrorCancelled, ErrorOf(error => service.ReadLogin(null, error)));
        (answer, var token, tokenAfterLogin) = (new(), tokenAfterLogin, null);
        Assert.Equal(FacebookError.kErrorLoginUnsuccessful, ErrorOf(error => service.ReadLogin(null, error)));
        Assert.Equal(FacebookError.kErrorNotLoggedIn, ErrorOf(error => service.GetFriends(null, error)));
        tokenAfterLogin = token;
        Assert.Equal(0, ErrorOf(error => service.Login(null, error)));
        // A full login asks twice, first for the read permissions and then for publishing. Only
        // the last two entries count, because the earlier attempts were recorded as well.
        Assert.Equal(["public_profile,email,user_friends", "publish_actions"], asked.TakeLast(2));
        Assert.Equal(FacebookError.kErrorAlreadyLoggedIn, ErrorOf(error => service.Login(null, error)));
    }

    [Fact]
    public void GetUninstalledUsers_removes_friends_who_have_the_game()
    {
        Token = tokenAfterLogin;
        // The reply names only "b", so "b" has the game and is taken out of the caller's own list,
        // which leaves "a" and "c".
        answer = new(Text: """{"b":{"id":"b"}}""");
        List<string> people = ["a", "b", "c"], left = [];
        service.GetUninstalledUsers(people, rest => left = rest);
        Assert.Equal("?ids=a,b,c", asked[^1]);
        Assert.Same(people, left);
        Assert.Equal(["a", "c"], left);
        // With nobody to ask about, the callback must not run at all.
        service.GetInstalledUsers([], _ => Assert.Fail("Nobody was asked for."));
    }

    [Fact]
    public void A_Facebook_post_is_escaped_and_needs_the_permission()
    {
        var post = new OpenGraphPost("quellin", "win", "game", new() { ["a b"] = "c&d" }, isExplicit: true);
        service.SendOpenGraphPost(post, null);
        Assert.Empty(asked);
        Token = tokenAfterLogin;
        service.SendOpenGraphPost(post, null);
        // CallGraph records the path and then the form fields, separated by spaces. The value
        // "c&d" has to become c%26d, or the "&" would begin another parameter in the object's
        // address.
        Assert.Equal($"/me/quellin:win?fb:explicitly_shared=true game={world.Server.HttpBase}static/og/win/game?a%20b=c%26d", asked[^1]);
    }

    [Fact]
    public void A_request_with_an_object_keeps_all_its_values()
    {
        answer = new(RequestId: "77", To: ["11"]);
        FacebookResult? result = null;
        service.SendAppRequest("Catch!", OGActionType.Send, "heart-7", ["11"], "step 9", "A gift", it => result = it);
        // Equality compares the lists by reference, so the expected request borrows the actual
        // list, and the next line checks its contents.
        Assert.Equal(new("Catch!", "A gift", request!.To, new(OGActionType.Send, "heart-7"), "step 9"), request);
        Assert.Equal(["11"], request.To);
        Assert.Same(answer, result);
    }

    public bool IsInitialized { get; private set; }
    public FacebookToken? Token { get; private set; }
    public string GraphHost => "https://graph/";
    /// <summary>
    /// Reports completion but leaves IsInitialized alone, so that a test decides when the SDK is
    /// ready.
    /// </summary>
    void IFacebookSdk.Init(Action done) => done();
    void IFacebookSdk.LogOut() => Token = null;
    void IFacebookSdk.SetDataProcessingOptions(string[] options, int country, int state) => asked.AddRange(options);

    void IFacebookSdk.LogIn(IReadOnlyCollection<string> permissions, Action<FacebookResult> done)
    {
        asked.Add(string.Join(',', permissions));
        // The token is in place before the callback runs, so the service can already find it
        // there.
        if (answer is { Error: null, IsCancelled: false }) Token = tokenAfterLogin;
        done(answer);
    }

    void IFacebookSdk.CallGraph(string path, Dictionary<string, string>? form, Action<FacebookResult> done)
    {
        asked.Add(string.Join(' ', (form ?? []).Select(field => $"{field.Key}={field.Value}").Prepend(path)));
        done(answer);
    }

    void IFacebookSdk.SendAppRequest(AppRequest request, Action<FacebookResult> done)
    {
        this.request = request;
        done(answer);
    }

    /// <summary>
    /// Returns 0 if no error was reported. This works only because the SDK methods above call back
    /// before they return.
    /// </summary>
    static int ErrorOf(Action<Action<FacebookError>> call)
    {
        int code = 0;
        call(error => code = error.errorCode);
        return code;
    }
}
