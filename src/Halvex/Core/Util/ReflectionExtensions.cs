using System;
using System.Reflection;

namespace Quellin.Halvex.Core;

/// <summary>Reflection queries that can be passed as method groups.</summary>
public static class ReflectionExtensions
{
    public static bool IsEnum(this Type type) => type.IsEnum;
    public static bool IsGenericType(this Type type) => type.IsGenericType;
    public static Type? GetBaseType(this Type type) => type.BaseType;
    public static Assembly GetAssembly(this Type type) => type.Assembly;
    public static MemberTypes GetMemberType(this MemberInfo member) => member.MemberType;
}
