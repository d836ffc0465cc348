using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>All colours for the felt, and the one that the player has chosen.</summary>
public interface ITableColorService
{
    /// <summary>Colours that are always free come first, then the bought ones.</summary>
    IReadOnlyList<TableColorModel> AllTableColors { get; }

    void Initialize(GetCashItemsInfoResponse.TableColorPrint?[]? allTables, GetCashItemsInfoResponse.UserTableColorPrint?[]? userTables);
    void Sort();
    void Select(int id);
    void Activate(int id, int remainingTime);
    void Deactivate(int id);

    /// <summary>Selects the default colour if the selected one has expired.</summary>
    void Validate();

    void Reset();
    TableColorModel? GetById(int id);
}
