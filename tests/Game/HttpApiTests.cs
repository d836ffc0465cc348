/*
 * Checks that QuellinHttpClient turns the body of an HTTP answer into exactly one callback: a stub
 * transport hands back a fixed body during Send, and the list of what was heard must hold the one
 * expected word.
 */
using System.Text;

namespace Quellin.Game.Tests;

public class HttpApiTests
{
    sealed class Answer : IHttpApiResponse
    {
        public bool? done { get; set; }
        /// <summary>
        /// Throws when done is null, which is how a body that is valid JSON can still end in the
        /// PARSE case.
        /// </summary>
        public bool IsSuccess() => done!.Value;
    }

    sealed class Server(string answer) : IHttpClient
    {
        public void Send(HttpRequest request, Action<HttpResponse>? responseCallback, Action<HttpError>? errorCallback, Action<float>? progressCallback) =>
            responseCallback!(new("", request.RequestId, Encoding.UTF8.GetBytes(answer), new Dictionary<string, string>()));

        public void SetTimeout(float timeout) { }
    }

    [Theory]
    [InlineData("""{"done":true}""", "taken")]
    [InlineData("""{"done":false}""", "IS_SUCCESS")]
    [InlineData("""{"done":null}""", "PARSE")]
    [InlineData("""{"done":""", "PARSE")]
    [InlineData("null", "PARSE")]
    public void An_HTTP_answer_succeeds_or_reports_its_error(string answer, string expected)
    {
        var heard = new List<string>();
        new QuellinHttpClient(new Server(answer), new KeltraLogger()).Send<Answer>(
            new("http://server", RequestMethod.GET),
            _ => heard.Add("taken"),
            (error, type) => heard.Add(error.Text == answer ? $"{type}" : error.Text));
        Assert.Equal([expected], heard);
    }
}
