using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>All colours for the felt, and the one that the player has chosen.</summary>
public interface ITableColorService
{
    /// <summary>What is free for ever comes first, then what the player has bought.</summary>
    IReadOnlyList<TableColorModel> AllTableColors { get; }

    void Initialize(GetCashItemsInfoResponse.TableColorPrint?[]? allTables, GetCashItemsInfoResponse.UserTableColorPrint?[]? userTables);
    void Sort();
    void Select(int id);
    void Activate(int id, int remainingTime);
    void Deactivate(int id);

    /// <summary>Goes back to the default if the player may not use his choice any more.</summary>
    void Validate();

    void Reset();
    TableColorModel? GetById(int id);
}
