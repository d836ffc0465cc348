using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of tracking.</summary>
static class TrackingBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.AddSingleton<TrackRecorder>();
        bindings.AddSingleton<IHTrackManager>(services => services.GetRequiredService<TrackRecorder>());
        bindings.AddSingleton<IAttributionService>(services => services.GetRequiredService<TrackRecorder>());
    }
}
