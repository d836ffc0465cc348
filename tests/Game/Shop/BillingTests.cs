/*
 * Checks the text messages between the game and a store's plug-in, without a store. The
 * constructor turns each event of the proxy into a line in answers, so a test passes a message to
 * Receive and compares the lines. Lists travel as one string, encoded and decoded by StringHelper.
 */
namespace Quellin.Game.Tests;

/// <summary>What the game says to a store's plug-in, and what it understands.</summary>
public sealed class BillingTests : IDisposable
{
    /// <summary>
    /// Shared with the proxy, whose initialization finishes only when the stage is stepped.
    /// </summary>
    readonly Stage stage = new();
    readonly BillingProxy store;
    readonly List<string> answers = [];

    public BillingTests()
    {
        store = new EditorBillingProxy(stage);
        store.OnQueryInventoryResult += (result, products) => answers.Add($"{result} {string.Join(' ', products)}");
        store.OnPurchaseFail += failure => answers.Add($"{failure.ErrorCode} {failure.ProductId}");
        store.OnPurchaseSuccess += purchase => answers.Add($"{purchase.ProductId} {purchase.Payload} {purchase.Retry}");
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Lists_for_the_store_are_encoded_and_decoded_without_loss()
    {
        // The hard cases: null and the empty string must stay different, and the last item
        // contains the separator itself.
        string?[] items = ["a", null, "", "ü|"];
        string sent = StringHelper.ToStringRepresentation(items);
        Assert.StartsWith("YQ==|X19udWxsX18=||", sent);
        Assert.Equal(items, StringHelper.ToObjectsFromStringRepresentation(sent));
        // An empty text is a list with one empty item, not an empty list.
        Assert.Equal([""], StringHelper.ToObjectsFromStringRepresentation(""));
    }

    [Theory]
    [InlineData("NativeCallQueryInventoryResult", "True", "True ")]
    [InlineData("NativeCallQueryInventoryResult", "true,p,EUR,a,1.5,left over", "True a-1.5-EUR")]
    [InlineData("NativeCallQueryInventoryResult", "True,p,EUR,a,1,q,EUR,b,2", "False ")]
    [InlineData("NativeCallPurchaseFail", "1,no,a,False", "UserCancelled a")]
    [InlineData("NativeCallPurchaseFail", "7,no,a,False", "UnknownError a")]
    [InlineData("NativeCallPurchaseSuccess", "id,a,text,receipt,signature,TRUE", "a text True")]
    [InlineData("NativeCallPurchaseSuccess", "id,a", null)]
    [InlineData("unknown", "True", null)]
    public void Messages_of_the_store_are_read_or_ignored_if_invalid(string handler, string items, string? answer)
    {
        List<string> log = [];
        store.OnLog += (line, _) => log.Add(line);
        store.Receive(handler, StringHelper.ToStringRepresentation(items.Split(',')));
        // The second message can't be decoded. It must neither throw nor add an answer to that of
        // the first.
        store.Receive(handler, "%%%"); // no Base64
        Assert.Equal(answer == null ? [] : [answer], answers);
        Assert.DoesNotContain(log, line => line.Contains("signature ") || line.Contains("receipt "));
    }

    [Fact]
    public void The_store_is_initialised_once()
    {
        var facade = new BillingFacade(store);
        List<string> results = [];
        facade.OnInitializeResult += (result, error) => results.Add($"{result} {error}");
        facade.InitializeBilling(new());
        facade.InitializeBilling(new());
        // The second call comes while the first is waiting and is refused at once, so its result
        // is the first in the list. Stepping the stage completes the first call, and the third
        // finds the work done.
        stage.Step(3);
        facade.InitializeBilling(new());
        Assert.Equal(["False Already waiting for another initialization.", "True ", "True Already Done."], results);
    }
}
