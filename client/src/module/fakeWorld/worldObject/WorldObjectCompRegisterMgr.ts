import type { BaseComp } from "./BaseComp";

export type CompClass = new () => BaseComp;

const classes = new Map<string, CompClass>();

/** Which component is made from which entry of an object's record. */
export class WorldObjectCompRegisterMgr {
  /** `regClz("skin")(SkinComp)`. A later class replaces an earlier one. */
  static regClz(key: string): (kind: CompClass) => void {
    return (kind) => {
      if (key) classes.set(key, kind);
    };
  }

  static getClz(key: string): CompClass | undefined {
    return classes.get(key);
  }
}
