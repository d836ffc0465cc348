/*
 * Builds the JSON of a patch, a list of changes in the JSON Patch format. Each subclass calls
 * Write with its name and the parts it has, and JsonPatchOperationUtil joins several operations
 * into an array. The operations only describe changes; nothing here applies them.
 */
using System.Collections.Generic;

namespace Quellin.Halvex.Web;

/// <summary>A change to a remote JSON document.</summary>
public abstract class JsonPatchOperation(string path)
{
    public string Path { get; } = path;

    public JsonFragment ToJson()
    {
        var fragment = new JsonFragment();
        ToJson(fragment);
        return fragment;
    }

    public abstract void ToJson(JsonFragment fragment);

    /// <summary>
    /// Leaves out from and value if they are null. Copying /a to /b gives
    /// {"op":"copy","from":"/a","path":"/b"}. To send the value null, pass a fragment on which
    /// WriteNull was called.
    /// </summary>
    protected void Write(JsonFragment fragment, string name, string? from = null, JsonFragment? value = null)
    {
        fragment.ObjectBegin();
        fragment.Put("op", name);
        if (from != null) fragment.Put("from", from);
        fragment.Put("path", Path);
        if (value != null) fragment.Put("value", value);
        fragment.ObjectEnd();
    }
}

public sealed class JsonPatchOperationAdd(string path, JsonFragment value) : JsonPatchOperation(path)
{
    /// <summary>
    /// Kept by reference and read only in ToJson, so later additions to the fragment show up too.
    /// </summary>
    public JsonFragment Value { get; } = value;

    public override void ToJson(JsonFragment fragment) => Write(fragment, "add", value: Value);
}

public sealed class JsonPatchOperationRemove(string path) : JsonPatchOperation(path)
{
    public override void ToJson(JsonFragment fragment) => Write(fragment, "remove");
}

public sealed class JsonPatchOperationReplace(string path, JsonFragment value) : JsonPatchOperation(path)
{
    public JsonFragment Value { get; } = value;

    public override void ToJson(JsonFragment fragment) => Write(fragment, "replace", value: Value);
}

/// <summary>
/// Both arguments are strings, so the compiler doesn't notice if source and target are swapped.
/// </summary>
public sealed class JsonPatchOperationCopy(string from, string path) : JsonPatchOperation(path)
{
    public string From { get; } = from;

    public override void ToJson(JsonFragment fragment) => Write(fragment, "copy", From);
}

public sealed class JsonPatchOperationMove(string from, string path) : JsonPatchOperation(path)
{
    public string From { get; } = from;

    public override void ToJson(JsonFragment fragment) => Write(fragment, "move", From);
}

public sealed class JsonPatchOperationTest(string path, JsonFragment value) : JsonPatchOperation(path)
{
    public JsonFragment Value { get; } = value;

    public override void ToJson(JsonFragment fragment) => Write(fragment, "test", value: Value);
}

public static class JsonPatchOperationUtil
{
    public static JsonFragment ToJson(IEnumerable<JsonPatchOperation>? operations)
    {
        var fragment = new JsonFragment();
        ToJson(operations, fragment);
        return fragment;
    }

    public static void ToJson(IEnumerable<JsonPatchOperation>? operations, JsonFragment fragment)
    {
        // A missing list gives null, but an empty one gives [].
        if (operations == null)
        {
            fragment.WriteNull();
            return;
        }
        fragment.ArrayBegin();
        // The order is kept, as a later operation may rely on an earlier one.
        foreach (var operation in operations) operation.ToJson(fragment);
        fragment.ArrayEnd();
    }
}
