/*
 * Holds the editor's state and the enums that number its parts. Where an enum ends in `Num`, that
 * member has to stay last, as its value is the count of those before it: 6 folders, 3 scroll
 * areas, 1 filter.
 */
import type { DisplayNode } from "../../../engine";
import type { Vec2 } from "../../src/module/combat/core/rect";
import type { DuiContext } from "../dui";
import type { EditorObjects } from "../objects";

export enum ObjectType {
  Buff,
  BuffEffect,
}

/** The parts of the panels that open and close. */
export enum Folders {
  BuffBasics,
  BuffVFX,
  BuffTrigger,
  BuffParams,
  EffectBasics,
  EffectParams,
  Num,
}

/** The areas that scroll. */
export enum Offsets {
  Buffs,
  Props,
  Effects,
  Num,
}

export enum Filters {
  Buffs,
  Num,
}

export enum Pages {
  Skill,
}

export interface GEditor {
  dui: DuiContext;
  root: DisplayNode;
  eo: EditorObjects;
  folders: boolean[];
  offsets: Vec2[];
  filters: string[];
  page: Pages;
}
