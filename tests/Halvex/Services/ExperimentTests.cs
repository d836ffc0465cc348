/*
 * Checks the player's and the administrator's side of experiments against a server opened for each
 * test. ServiceWorld provides the server, a signed-in client and Finish, which turns a pending
 * request into its result. The server is told in advance what to do, either by choosing a variant
 * or by giving a prepared answer. Errors come on two levels, for a whole request and for a single
 * experiment, and the tests tell them apart.
 */
namespace Quellin.Halvex.Services.Tests;

public sealed class ExperimentTests
{
    const string Privacy = "ccpa_all_games";

    [Fact]
    public async Task Each_experiment_has_its_variant_or_its_error()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        // The variant is chosen before the client asks, so the first answer already has it.
        world.Server.Do("variant 1001 OptedOut");
        using var package = new VAROPackage(world.Client.Services);
        var result = world.Finish(package.Service!.Assignments([Privacy, "", "other"]));
        // An unknown experiment has an error of its own and does not spoil the others in the same
        // request.
        Assert.Equal(("OptedOut", AssignmentError.ExperimentDoesNotExist), (result.Assignments![Privacy].Variant, result.Assignments["other"].ErrorValue));

        var events = world.Finish(package.Service.LogEvents([new(Privacy, VAROEventType.View, "payload")]));
        Assert.True(events.LoggedEvents![Privacy].IsSuccessful);
        // The event type is sent in lower case, whatever the spelling of the enum member.
        Assert.Equal("view", (string)world.Server.ReadReceived().Single().Call["type"]!);
        // Asking for another user fails as a whole request, so the error is on the result itself.
        Assert.Equal(VAROServiceError.InternalError, world.Finish(package.Service.Assignments([Privacy], user: new(5))).ErrorValue);
    }

    /// <summary>
    /// The expected text is only the beginning of the description. Null variables are left out,
    /// entries that are no objects are skipped, and the later of two entries for one experiment
    /// wins. An empty payload gives a successful entry without a variant, hence the leading space.
    /// The code "17" is refused like an unknown name, so numbers are not taken for enum values.
    /// </summary>
    [Theory]
    [InlineData("""{"data":[{"experiment":"x","variant":"v","eventPayload":"p","variables":{"a":5,"b":true,"c":null}}]}""", "v p a=5 b=True")]
    [InlineData("""{"data":[{"experiment":"x","variant":"v"},null,1,{"experiment":"x","variant":"w"}]}""", "w ")]
    [InlineData("""{"data":[{"experiment":"x","variant":"v","eventPayload":""}]}""", " ")]
    [InlineData("""{"data":[{"experiment":"x","error":{"code":"VARIANT_NOT_FOUND","message":"m"}}]}""", "VariantNotFound m")]
    [InlineData("""{"data":[{"experiment":"x","error":{"code":"NOT_A_CODE","message":"m"}}]}""", "Unknown Exception parsing error code.")]
    [InlineData("""{"data":[{"experiment":"x","error":{"code":"17","message":"m"}}]}""", "Unknown Exception parsing error code.")]
    [InlineData("""{"data":[{"experiment":"x"}]}""", "Unknown Unexpected response.")]
    [InlineData("""{"data":{}}""", "Unknown Unexpected response.")]
    [InlineData("""{"error":{"code":"BAD_GATEWAY","message":"m"}}""", "BadGateway m")]
    [InlineData("[]", "ImplementationError")]
    public async Task Each_answer_about_experiments_is_read_or_gives_an_error(string answer, string expected)
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        // The answer is placed unchanged into the prepared HTTP response, so each row is the JSON
        // that the service has to read.
        world.Server.Do($$"""http assignments says {"statusCode":200,"headers":{},"data":{{answer}}}""");
        var result = world.Finish(new VAROService(world.Client.Services.Client!, world.Client.Services.Settings!).Assignments(["x"]));
        Assert.StartsWith(expected, result.IsSuccessful ? Describe(result.Assignments!["x"]) : $"{result.ErrorValue} {result.ErrorInfo!.Message}");
    }

    [Fact]
    public async Task Choosing_variants_requires_the_secret()
    {
        // The secret is set before the world opens, and the first administrator is given the same
        // text.
        Environment.SetEnvironmentVariable("APP_SECRET", "the secret");
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        var admin = new VAROAdminService(new ServiceClient(world.Client.Net.WebClient, world.Client.Services.Settings!), "the secret");
        Assert.Equal("OptedOut", world.Finish(admin.SetVaroWhitelist(Privacy, new Dictionary<string, string> { ["1001"] = "OptedOut" })).Whitelist!["1001"]);
        Assert.Equal("OptedOut", world.Finish(admin.GetVaroWhitelist(Privacy)).Whitelist!["1001"]);
        // The name of an experiment becomes part of a request, so one with path steps must not
        // lead to another address.
        Assert.False(world.Finish(admin.GetVaroWhitelist("../../events")).IsSuccessful);
        var guess = new VAROAdminService(new ServiceClient(world.Client.Net.WebClient, world.Client.Services.Settings!), "a guess");
        Assert.False(world.Finish(guess.GetVaroWhitelist(Privacy)).IsSuccessful);
        // Neither accepted nor refused requests may write the secret to the log.
        Assert.DoesNotContain(world.Frames.Log, line => line.Contains("the secret"));
    }

    /// <summary>
    /// Puts an assignment into one line for comparison: the error and its message, or the variant,
    /// the payload and the variables. Missing variables count as none.
    /// </summary>
    static string Describe(VAROAssignmentResult assignment)
    {
        if (!assignment.IsSuccessful) return $"{assignment.ErrorValue} {assignment.ErrorInfo!.Message}";
        var variables = assignment.Variables ?? new Dictionary<string, string>();
        return $"{assignment.Variant} {assignment.Payload}" + string.Concat(variables.Select(variable => $" {variable.Key}={variable.Value}"));
    }
}
