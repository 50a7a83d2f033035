/*
 * Turns a piece of equipment, or its table row, into icons, frames, attribute pairs and lines of
 * text. It holds no state: each method reads a config table or hands its arguments to the shared
 * equipment rules and passes the result on. Results come in two forms, attribute pairs to
 * calculate with and display lines or texts to show, and the second are built from the first.
 */
import { itemURL } from "../../../../engine/ui/packages";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { type AttrPair, type Dictionary, VQEquipmentTbl, VQPrivilegeTbl } from "../../tbl";
import { frameUrl, iconUrl } from "../item/rewardLook";
import { type AttrList, propBAdd2A } from "../VQProp/attributes";
import {
  type AffixRow,
  type DisplayLine,
  displayLines,
  equipPropAddApply,
  lineTexts,
  roleEquipment,
  tieredAffix,
} from "./rules/PieceRules";
import { privilegeAffixes } from "./rules/suits";

/**
 * Anchored at both ends, so "ATK_MULTI" and "HP_MULTI_TEAM" match but plain "ATK" does not.
 * Without the `g` flag, `test` keeps no position between calls, and one shared expression can
 * serve both filters below.
 */
const MULTIPLIER = /^(ATK|DEF|HP|SPEED)_MULTI(_TEAM)?$/;

/** The first subject of `EquipMgr`: how one piece looks, and what it gives. */
export abstract class EquipLooks {
  getConfig(cfgId: number): VQEquipmentTbl | null {
    return VQEquipmentTbl.getCfg(cfgId) ?? null;
  }

  /** A piece is made for one slot, so its row tells all. */
  getIcon(cfgId: number, _pos?: number): string {
    return iconUrl(this.getConfig(cfgId)?.icon);
  }

  getQualityFrame(cfgId: number): string {
    const row = this.getConfig(cfgId);
    // The hundreds of `quality` are the grade and the rest is the plus: 402 takes frame 4. An
    // unknown id gives an empty string.
    return row ? frameUrl(Math.floor(row.quality / 100)) : "";
  }

  getQualityIcon(cfgId: number): [grade: string, plus: string] | "" {
    const row = this.getConfig(cfgId);
    if (!row) return "";
    const badge = itemURL("VQCommon", `qualitysign_a_${Math.floor(row.quality / 100)}`);
    // For 402 the plus is 2, and its address is the badge's own with "_2" at the end. For 400 the
    // plus is 0 and the second entry stays empty.
    const plus = row.quality % 100;
    return [badge, plus ? `${badge}_${plus}` : ""];
  }

  getPropArr(piece: EquipGS2C): AttrPair[] {
    return roleEquipment.baseProps(piece);
  }

  getProp(piece: EquipGS2C, link = ":"): Dictionary<string, string> {
    return lineTexts(this.getPropArr(piece), link);
  }

  getAffixProps(
    ids: readonly number[],
    percents: readonly number[],
    isEquipProp = false,
  ): AttrPair[] {
    return roleEquipment.affixProps(ids, percents, isEquipProp);
  }

  getNewAffixProps(piece: EquipGS2C, isEquipProp = false): AttrPair[] {
    return roleEquipment.tieredProps(piece, isEquipProp);
  }

  getEquipAffix3Prop(piece: EquipGS2C, index: number, row: AffixRow): AttrList {
    // When no affix is found at this index, callers get an empty list they can still loop over.
    return tieredAffix(row, piece.affixArr3[index])?.props ?? [];
  }

  getAffixProp(piece: EquipGS2C, link = ":"): DisplayLine[] {
    return roleEquipment.bothSetsLines(piece, link);
  }

  /** A line's quality is its affix's tier. */
  getNewAffixProp(piece: EquipGS2C, link = ":"): DisplayLine[] {
    return roleEquipment
      .tieredAffixes(piece)
      .flatMap(({ props, tier }) => displayLines(link, props, 0, tier));
  }

  getEquipAffixData(
    link: string,
    ids: readonly number[],
    percents: readonly number[],
  ): DisplayLine[] {
    return roleEquipment.affixLines(link, ids, percents);
  }

  getEquipAffixDataByProp(
    link: string,
    props: AttrList,
    percent = 0,
    _isEquipProp = false,
    quality = 1,
  ): DisplayLine[] {
    return displayLines(link, props, percent, quality);
  }

  getPrivilegeInfo(piece: EquipGS2C): DisplayLine[] {
    return privilegeAffixes(piece).flatMap(({ quality, privilege }) => {
      // An affix without a privilege is looked up as 0. Where no row is found, the empty array
      // vanishes in `flatMap`, so no blank line is shown.
      const row = VQPrivilegeTbl.getCfg(privilege ?? 0);
      return row ? { quality, prop: row.desc } : [];
    });
  }

  equipPropAddApply(props: AttrPair[], equipProps: AttrList): AttrPair[] {
    return equipPropAddApply(props, equipProps);
  }

  /** Sums the multipliers into `multipliers`, and gives copies of the rest. */
  filterMultiProp(props: AttrList, multipliers: AttrPair[]): AttrPair[] {
    // The caller's array is added to, not replaced. Passing the same one for several lists
    // collects a common total, so a fresh total needs an empty array.
    propBAdd2A(
      multipliers,
      props.filter(([key]) => MULTIPLIER.test(key)),
    );
    return props.filter(([key]) => !MULTIPLIER.test(key)).map(([key, value]) => [key, value]);
  }
}
