using System.Text;
using Quellin.Framework;

namespace Quellin.Game.Tests;

public class HttpApiTests
{
    sealed class Answer : IHttpApiResponse
    {
        public bool done { get; set; }
        public bool IsSuccess() => done;
    }

    sealed class Server(string answer) : IHttpClient
    {
        public void Send(HttpRequest request, Action<HttpResponse>? responseCallback, Action<HttpError>? errorCallback, Action<float>? progressCallback) =>
            responseCallback!(new("", request.RequestId, Encoding.UTF8.GetBytes(answer), new Dictionary<string, string>()));

        public void SetTimeout(float timeout) { }
    }

    [Theory]
    [InlineData("""{"done":true}""", false, "taken")]
    [InlineData("""{"done":true}""", true, "PARSE")]
    [InlineData("""{"done":false}""", false, "IS_SUCCESS")]
    [InlineData("""{"done":""", false, "PARSE")]
    [InlineData("null", false, "PARSE")]
    public void An_answer_is_taken_or_refused_even_if_the_caller_cannot_use_it(string answer, bool callerFails, string expected)
    {
        var heard = new List<string>();
        new QuellinHttpClient(new Server(answer), new KeltraLogger()).Send<Answer>(
            new("http://server", RequestMethod.GET),
            _ => heard.Add(callerFails ? throw new InvalidOperationException("on purpose") : "taken"),
            (error, type) => heard.Add(error.Text == answer ? $"{type}" : error.Text));
        Assert.Equal([expected], heard);
    }
}
