using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Adds a feature's buttons and panels to the lobby, each time it opens.</summary>
public interface ILobbyAddOn
{
    void AddTo(FancyLobbyView lobby);
}

/// <summary>Adds a feature's buttons and panels to a table, each time one opens.</summary>
public interface ITableAddOn
{
    /// <summary>Whether it is added to the practice table, too.</summary>
    bool InPractice { get; }

    void AddTo(TableScreen table);
}

static class AddOns
{
    public static void AddToLobby<T>(this BindingTable bindings) where T : class, ILobbyAddOn =>
        bindings.AddKeyedTransient<ILobbyAddOn, T>(typeof(T));

    public static void AddToTable<T>(this BindingTable bindings) where T : class, ITableAddOn =>
        bindings.AddKeyedTransient<ITableAddOn, T>(typeof(T));

    public static FancyLobbyView MakeLobby(IServiceProvider services)
    {
        var lobby = ActivatorUtilities.CreateInstance<FancyLobbyView>(services);
        foreach (var addOn in services.GetKeyedServices<ILobbyAddOn>(KeyedService.AnyKey))
            Try(services, addOn, () => addOn.AddTo(lobby));
        return lobby;
    }

    public static T MakeTable<T>(IServiceProvider services) where T : TableScreen
    {
        var table = ActivatorUtilities.CreateInstance<T>(services);
        bool isPractice = table is PracticeScreen;
        foreach (var addOn in services.GetKeyedServices<ITableAddOn>(KeyedService.AnyKey))
        {
            if (addOn.InPractice || !isPractice)
                Try(services, addOn, () => addOn.AddTo(table));
        }
        return table;
    }

    // An exception in one feature must not prevent the screen from opening.
    static void Try(IServiceProvider services, object addOn, Action add)
    {
        try { add(); }
        catch (Exception fault) { services.GetRequiredService<IKeltraLogger>().E($"{addOn.GetType().Name} failed.", fault); }
    }
}
