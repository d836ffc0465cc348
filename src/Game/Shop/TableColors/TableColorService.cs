/*
 * Keeps the catalogue of table colours, together with what the player owns and has selected.
 * Initialize rebuilds the list from the server's prints, then activates the owned colours, sorts
 * and validates; the other methods look up their colour by id in that same list. A new choice goes
 * through Select, which stores the id in the settings and dispatches both signals.
 */
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

public sealed class TableColorService(SettingsModel settings, UserSettingsRequestSignal settingsRequest,
    TableColorChangedSignal colorChanged, Stage stage) :
    ITableColorService
{
    readonly List<TableColorModel> colors = [];

    public IReadOnlyList<TableColorModel> AllTableColors => colors;

    public void Initialize(GetCashItemsInfoResponse.TableColorPrint?[]? allTables,
        GetCashItemsInfoResponse.UserTableColorPrint?[]? userTables)
    {
        colors.Clear();
        foreach (var print in allTables ?? [])
        {
            // Drops null prints, negative prices and repeated ids. The first print of an id wins,
            // so GetById has one match at most.
            if (print is not { Price: >= 0 } || GetById(print.Id) != null) continue;
            colors.Add(new(print, stage.Clock) { IsSelected = print.Id == settings.PreferredTableColor });
        }
        foreach (var owned in userTables ?? [])
        {
            // Needs the filled catalogue, because an owned id that isn't in it is ignored.
            if (owned != null) GetById(owned.Id)?.Activate(owned.RemainingSeconds);
        }
        Sort();
        Validate();
    }

    public void Sort() => colors.Sort();

    public void Select(int id)
    {
        if (GetById(id) is { IsSelected: true }) return;
        foreach (var color in colors)
        {
            // Must run before the next line, which clears the flag that is tested here.
            if (color.IsSelected && color.IsExpired) color.Deactivate();
            color.IsSelected = color.Id == id;
        }
        settings.PreferredTableColor = id;
        settingsRequest.Dispatch(true);
        colorChanged.Dispatch();
    }

    public void Activate(int id, int remainingTime) => GetById(id)?.Activate(remainingTime);

    public void Deactivate(int id) => GetById(id)?.Deactivate();

    public void Validate()
    {
        var usual = colors.Find(color => color.IsDefault);
        if (colors.Find(color => color.IsSelected) is not { } selected)
        {
            // The player has never selected a colour, or his choice isn't in the catalogue any more.
            if (usual != null) usual.IsSelected = true;
        }
        else if (selected.IsExpired)
        {
            selected.Deactivate();
            // Unlike the default set above, this one replaces a stored choice, so it goes through
            // Select to be saved and announced.
            if (usual != null) Select(usual.Id);
        }
    }

    public void Reset() => colors.Clear();

    public TableColorModel? GetById(int id) => colors.Find(color => color.Id == id);
}
