/** Choosing a hero, a pet or a monster from its sheet. */
import { ActorType } from "../../message/enums";
import type { Rect, Vec2 } from "../../src/module/combat/core/rect";
import { VQHeroTbl, VQMonsterTbl, VQPetTbl, VQSkinTbl } from "../../src/tbl";
import {
  duiBeginGroup,
  duiEditStr,
  duiEndGroup,
  duiLabel,
  duiNextLine,
  duiPopID,
  duiPushID,
  duiSelect,
} from "../dui";
import { titleLabel } from "./labels";
import { stripSquares } from "./units";

export type ActorRow = VQHeroTbl | VQPetTbl | VQMonsterTbl;

/**
 * The value is a row of the sheet that `type` names, so both are changed together when another
 * kind is chosen.
 */
export interface ActorSelection {
  type: ActorType;
  value: ActorRow | undefined;
  /** A part of the name or the id. */
  filter: string;
}

const KINDS: [ActorType, string][] = [
  [ActorType.Hero, "英雄"],
  [ActorType.Pet, "灵兽"],
  [ActorType.Monster, "怪物"],
];

export function makeDefaultActorSelection(type: ActorType): ActorSelection {
  return { type, value: undefined, filter: "" };
}

export function getConfigs(type: ActorType): readonly ActorRow[] {
  if (type === ActorType.Hero) return VQHeroTbl.getAllCfg();
  if (type === ActorType.Pet) return VQPetTbl.ARRAY;
  return type === ActorType.Monster ? VQMonsterTbl.getAllCfg() : [];
}

/** Whether it can be shown. */
export function isValidConfig(type: ActorType, row: ActorRow): boolean {
  // Heroes pass unchecked; a pet or monster needs a skin row with a res, from which the path of
  // its figure is made.
  return type === ActorType.Hero || !!VQSkinTbl.getCfg(skinOf(row))?.res;
}

/** A hero has one for each way in which he can be dressed: the first. */
export function skinOf(row: ActorRow): number {
  if (row instanceof VQHeroTbl) return row.skin[0];
  return row instanceof VQPetTbl ? row.skinID : row.skin;
}

/**
 * Also the text that the filter searches, so "07" finds 207. Markup is taken out first: the name
 * "[b]Bear" of id 207 gives "207 Bear".
 */
export const titleOf = (row: ActorRow): string => `${row.id} ${stripSquares(row.name ?? "")}`;

/** True when another one has been chosen. */
export function editActorSelection(
  id: string,
  title: string,
  selection: ActorSelection,
  rc: Rect,
  offset: Vec2,
): boolean {
  // Compared by identity at the end. Changing the kind clears the value, so that counts as a
  // change too, unless nothing had been chosen before.
  const before = selection.value;
  duiBeginGroup(id, rc, offset);
  duiPushID(id);
  titleLabel(title);
  for (const [type, kind] of KINDS) {
    // duiSelect stands first so that each kind is drawn. A click on the present kind is passed
    // over, which keeps its choice and filter.
    if (!duiSelect(kind, selection.type === type) || selection.type === type) continue;
    // Fills the same object, since the caller holds on to it. The list of the new kind then begins
    // at its top.
    Object.assign(selection, makeDefaultActorSelection(type));
    offset.y = 0;
  }
  duiNextLine();
  duiLabel("过滤");
  selection.filter = duiEditStr("过滤", selection.filter);
  duiNextLine();
  for (const row of getConfigs(selection.type)) {
    const text = titleOf(row);
    if (!text.includes(selection.filter) || !isValidConfig(selection.type, row)) continue;
    if (duiSelect(text, selection.value === row)) selection.value = row;
    duiNextLine();
  }
  duiPopID();
  duiEndGroup();
  return selection.value !== before;
}
