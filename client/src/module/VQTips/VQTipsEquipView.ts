/*
 * Fills the tips box for a piece of equipment, whether the role's or a pet's. With a real piece at
 * hand, its own values and affixes are shown; otherwise the table row gives the base values and
 * the affixes that might be drawn. Both ways end in texts of name and value joined by one sign,
 * which are split again into the two columns of the lists.
 */
import { onDark } from "../../../res/ui/VQCommon";
import { UI_VQTipsEquipView } from "../../../res/ui/VQTips";
import {
  type Dictionary,
  VQEquipAffixTbl,
  VQEquipmentTbl,
  VQPetEquimentAffixTbl,
  VQPetEquipmentTbl,
} from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { EquipMgr } from "../VQEquip/EquipMgr";
import { type DisplayLine, lineTexts, ofPiece } from "../VQEquip/rules/PieceRules";
import { PetEquipMgr } from "../VQPetEquip/PetEquipMgr";
import { showText, showValues, ThingTipsView, type ValueLine } from "./ThingTipsView";

type AffixGroups = Partial<Record<`affixgroup${1 | 2 | 3 | 4 | 5}`, number[] | null>>;

/**
 * Texts are joined and split with this same sign. A name that contained it would be cut short, and
 * its rest taken for the value.
 */
const LINK = ":";
const FULL_STRENGTH = 100;

/** The role's or a pet's equipment as its row has it, or the piece itself where the cell knows one. */
export class VQTipsEquipView extends ThingTipsView<UI_VQTipsEquipView> {
  static override ui = UI_VQTipsEquipView;

  /** "攻击:72" by attribute key. */
  getBaseProps(id: number): Dictionary<string, string> {
    // An unknown id gives no properties. Fractions are cut off, so 72.9 is shown as 72.
    const props = rowOf(id)?.prop ?? [];
    return lineTexts(
      props.map(([key, value]) => [key, Math.floor(value)]),
      LINK,
      String,
    );
  }

  /** The groups of one affix place, from 1, or of all. Places past the fifth draw from the fifth. */
  getAllAffix(row: AffixGroups, pos?: number): number[] {
    const places = [
      row.affixgroup1,
      row.affixgroup2,
      row.affixgroup3,
      row.affixgroup4,
      row.affixgroup5,
    ];
    // Place 7 becomes 5 and so reads index 4. Without a place, or with 0, all five are taken, and
    // empty ones add nothing.
    const asked = pos ? [places[Math.min(pos, places.length) - 1]] : places;
    return asked.flatMap((groups) => groups ?? []);
  }

  /** What the affixes that the row may draw give at their lowest tier. */
  getAffixProps(id: number): DisplayLine[] {
    return this.getAllAffix(rowOf(id) ?? {}).flatMap((group) => {
      // The role's table is asked first, as in rowOf, so that the row and its affixes come from
      // the same kind of equipment.
      const affixes = VQEquipmentTbl.getCfg(id) ? VQEquipAffixTbl : VQPetEquimentAffixTbl;
      const affix = affixes.getCfgGroup(group);
      if (!affix) {
        console.error(`The equipment ${id} names the affix group ${group}, which has no row`);
        return [];
      }
      // The columns ending in 1 hold the lowest tier, and either may be empty.
      const props = [...(affix.prop_1 ?? []), ...(affix.equipProp_1 ?? [])];
      const grade = "label" in affix ? affix.label : affix.quality;
      return EquipMgr.ins.getEquipAffixDataByProp(LINK, props, FULL_STRENGTH, false, grade);
    });
  }

  protected override get note(): string {
    const row = rowOf(Number(this.key));
    return row ? `${row.gradeDes}    ${row.title_desc}` : "";
  }

  protected draw(): void {
    const { ui } = this;
    const id = Number(this.key);
    const row = rowOf(id);
    if (!row) console.error(`There is no equipment ${id}`);
    const piece = this.data.extraData?.equip;
    const isOfRole = VQEquipmentTbl.getCfg(id) !== undefined;
    const rules = isOfRole ? EquipMgr.ins : PetEquipMgr.ins;
    const base = piece ? rules.getProp(piece) : this.getBaseProps(id);
    const affixes = piece ? rules.getNewAffixProp(piece) : eachOnce(this.getAffixProps(id));
    const privileges = piece && isOfRole ? EquipMgr.ins.getPrivilegeInfo(piece) : [];

    showValues(
      ui.m_baseList,
      [...base.values].map((text) => valueLine(text)),
    );
    // The heading tells affixes that the piece has from those it may get. With none at all it is
    // empty and takes no room.
    showText(ui.m_affixTitle, affixes.length === 0 ? "" : piece ? "附加属性" : "可能附带");
    showValues(
      ui.m_affixList,
      affixes.map(({ prop, quality }) => valueLine(ofPiece(prop), quality)),
    );
    showText(ui.m_privileges, privileges.map(({ prop }) => prop).join("<br>"));
  }
}

function rowOf(id: number): VQEquipmentTbl | VQPetEquipmentTbl | undefined {
  return VQEquipmentTbl.getCfg(id) ?? VQPetEquipmentTbl.getCfg(id);
}

/** Several places may draw the same. */
function eachOnce(lines: readonly DisplayLine[]): DisplayLine[] {
  // Text and quality together form the key: the same affix at two qualities stays as two lines,
  // while exact repeats become one, in the place of the first.
  return [...new Map(lines.map((line) => [`${line.prop} ${line.quality}`, line])).values()];
}

/**
 * "攻击:72" becomes the name and "+72", while a value such as "-3" keeps its own sign. Qualities
 * count from 1 here and colours from 0, so quality 3 asks for colour 2; without a quality the
 * plain colour is used.
 */
function valueLine(text: string, quality?: number): ValueLine {
  const [name, value] = text.split(LINK);
  const colour = quality ? ItemMgr.getQualityColor(quality - 1, true) : onDark.main;
  return [name, value.startsWith("-") ? value : `+${value}`, colour];
}
