/** Numbers wrap silently where their field is too small. Here a record that is written so is an error. */
import {
  ARRAY,
  type ArrayDes,
  INT16,
  INT32,
  INT8,
  MessageBase,
  OBJECT,
  type ObjectDes,
  type SubDes,
  UINT16,
  UINT32,
  UINT8,
  type WireType,
} from "../client/message/messageBase";

const LIMITS: Partial<Record<WireType, [least: number, most: number]>> = {
  [UINT8]: [0, 0xff],
  [INT8]: [-0x80, 0x7f],
  [UINT16]: [0, 0xffff],
  [INT16]: [-0x8000, 0x7fff],
  [UINT32]: [0, 0xffff_ffff],
  [INT32]: [-0x8000_0000, 0x7fff_ffff],
};

/** What is no number travels as 0 or 1. */
function fits(value: unknown, type: WireType, sub: SubDes): boolean {
  if (type === ARRAY)
    return ((value ?? []) as unknown[]).every((one) =>
      fits(one, (sub as ArrayDes)[0], (sub as ArrayDes)[1]),
    );
  if (type === OBJECT) {
    const { type: kind, des } = sub as ObjectDes;
    return Object.values(value ?? {}).every((one) => fits(one, kind, des));
  }
  const limits = LIMITS[type];
  if (!limits || typeof value !== "number") return true;
  return Number.isInteger(value) && value >= limits[0] && value <= limits[1];
}

/** Off for whoever sends junk on purpose. */
export const fitting = { isChecked: true };

const { write } = MessageBase.prototype;
MessageBase.prototype.write = function (byte) {
  write.call(this, byte);
  if (!fitting.isChecked) return;
  const { name: kind, DES } = this.constructor as typeof MessageBase;
  for (const [name, type, sub] of DES.entries) {
    const value: unknown = Reflect.get(this, name);
    if (!fits(value, type, sub))
      console.error(`${kind}.${name} cannot hold ${JSON.stringify(value)}`);
  }
};
