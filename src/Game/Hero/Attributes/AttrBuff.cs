/*
 * Joins both attribute blocks so they can be reckoned with as one value, each operator passing the
 * work to the same operator of PrimaryAttr and ExtraBuff.
 */
namespace GameClient;

/// <summary>All attributes of a fighter: the primary ones and the combat ratings.</summary>
public struct AttrBuff(PrimaryAttr attr, ExtraBuff buff)
{
    public PrimaryAttr Attr = attr;
    public ExtraBuff Buff = buff;

    /// <summary>
    /// Fills both blocks with the number, so buff * 2 doubles every attribute and rating.
    /// </summary>
    public static implicit operator AttrBuff(float number) => new(number, number);

    public static AttrBuff operator +(AttrBuff left, AttrBuff right) => new(left.Attr + right.Attr, left.Buff + right.Buff);
    public static AttrBuff operator -(AttrBuff left, AttrBuff right) => new(left.Attr - right.Attr, left.Buff - right.Buff);
    public static AttrBuff operator *(AttrBuff left, AttrBuff right) => new(left.Attr * right.Attr, left.Buff * right.Buff);
    public static AttrBuff operator /(AttrBuff left, AttrBuff right) => new(left.Attr / right.Attr, left.Buff / right.Buff);
}
