using System;
using System.Collections.Generic;
using System.Text;

namespace Quellin.Halvex.Core;

/// <summary>A callback has failed. The message lists all callbacks that led to it.</summary>
public sealed class CallbackException(Task task, Exception e) : Exception(task.GetCallbackTrace(), e);

/// <summary>The callbacks that haven't finished yet, by the task for which they wait.</summary>
static class CallbackTrace
{
    const int MaxCallbackInfos = 256;

    static readonly Dictionary<Task, List<CallbackInfo>> callbackInfos = [];

    public static int Count
    {
        get
        {
            lock (callbackInfos) return callbackInfos.Count;
        }
    }

    public static CallbackInfo? Add(Task task, Delegate callback, Task result)
    {
        lock (callbackInfos)
        {
            if (!callbackInfos.TryGetValue(task, out var infos))
            {
                if (callbackInfos.Count >= MaxCallbackInfos)
                {
                    Log<HTaskExtensionsLog>.Error("Too many callback info lists are created {0}", callbackInfos.Count);
                    return null;
                }
                callbackInfos[task] = infos = [];
            }
            var info = new CallbackInfo(TaskUtil.Name(callback), result);
            infos.Add(info);
            return info;
        }
    }

    public static void Remove(Task task, CallbackInfo info)
    {
        lock (callbackInfos)
            if (callbackInfos.TryGetValue(task, out var infos) && infos.Remove(info) && infos.Count == 0)
                callbackInfos.Remove(task);
    }

    public static string Describe(Task task)
    {
        var text = new StringBuilder("Callback trace:\n");
        lock (callbackInfos) Append(text, task, "\t");
        return text.ToString();
    }

    static void Append(StringBuilder text, Task task, string indentation)
    {
        foreach (var info in callbackInfos.GetValueOrDefault(task, []))
        {
            text.Append(indentation).Append(info.Method).Append('\n');
            Append(text, info.Task, indentation + "\t");
        }
    }

    public sealed record CallbackInfo(string Method, Task Task);
}
