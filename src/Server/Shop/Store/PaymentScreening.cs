using Microsoft.AspNetCore.Http;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The maker's list of players who may not buy anything.</summary>
sealed class PaymentScreening(Loop loop, People people)
{
    public void Register(Routes routes)
    {
        routes.Page("/iap/v3/screen", Screen);
        routes.Page("/quellin_bl", _ => Task.CompletedTask); // refusals are reported there; nobody reads them
    }

    async Task Screen(HttpContext http)
    {
        string token = http.Request.Headers.Authorization.ToString();
        int status = StatusCodes.Status401Unauthorized;
        await loop.Do(() =>
        {
            var person = people.All.FirstOrDefault(person => Secrets.AreEqual(token, $"token {person.Token}"));
            if (person is null) return;
            status = person.Account.IsBanned(BanType.purchase) ? StatusCodes.Status403Forbidden : StatusCodes.Status200OK;
        });
        http.Response.StatusCode = status;
    }
}
