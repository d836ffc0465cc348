using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of friends, invitations and profiles.</summary>
static class FriendsBindings
{
    public static void Bind(BindingTable bindings) => bindings.AddSingleton<ReportService>();
}
