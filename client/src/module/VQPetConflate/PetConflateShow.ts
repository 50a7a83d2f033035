/*
 * Sets two records of a pet side by side after a composition, stats and level cap in pairs, with
 * the newer one's name, passives and large figure. onAwake wires the row renderer and the sounds
 * of the transition; onEnable then works out both attribute lists and only afterwards sets the row
 * count, because the renderer reads those lists by key. The transition starts last, without
 * waiting for the figure to load.
 */
import type { UI } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { growthLine } from "../../../res/ui/VQCommon";
import { UI_PetConflateShow } from "../../../res/ui/VQPetConflate";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type AttrPair, VQPetTbl, VQPropTbl } from "../../tbl";
import { shownGrade } from "../item/rewardLook";
import { playGainSound } from "../VQPet/gainSound";
import { frolic, showLargePet } from "../VQPet/petFigure";
import {
  openSkillTip,
  propText,
  showPassives,
  showPlaque,
  showPropPassiveCell,
} from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { VQPropMgr } from "../VQProp/VQPropMgr";

const SOUNDS = { go: 10149, go2: 10157 };

/**
 * The two records must be distinct objects: if one record were updated in place and passed twice,
 * both columns would show the same values.
 */
type Args = [before: DeputyGS2C, after: DeputyGS2C, others?: readonly DeputyGS2C[]];

/** Presents a composed pet beside what it was. */
export class PetConflateShow extends FUIBase<UI_PetConflateShow> {
  static override ui = UI_PetConflateShow;
  override closesOnMask = true;

  /**
   * The order here is the order of the rows, and the row count is taken from the length, so a
   * further key adds a row without other changes.
   */
  readonly _showProp = ["HP", "ATK", "DEF"];
  readonly showPropPassiveCell = showPropPassiveCell;
  readonly playSound = playGainSound;
  _props1: AttrPair[] = [];
  _props2: AttrPair[] = [];

  onRenderListItem(index: number, cell: UI<ReturnType<typeof growthLine>>): void {
    const key = this._showProp[index];
    const row = VQPropTbl.getCfg(key);
    if (!row) return;
    cell.title = row.name;
    cell.m_value.text = propText(this._props1, key);
    cell.m_next.text = propText(this._props2, key);
  }

  override onAwake(): void {
    const { m_list_prop, m_t0 } = this.ui;
    m_list_prop.itemRenderer = (index, cell) => this.onRenderListItem(index, cell);
    // The keys of SOUNDS have to match labels in m_t0, as a hook is found by its label.
    for (const [label, sound] of Object.entries(SOUNDS))
      m_t0.setHook(label, () => SoundUtils.ins.playSoundById(sound));
  }

  override onEnable([before, after, others = []]: Args): void {
    const { ui } = this;
    const row = VQPetTbl.getCfg(after.cfgId);
    // Without a config row nothing below runs, so the panel keeps its earlier content and the
    // transition does not start.
    if (!row) return;
    const talents = DC.selfVo.userPetTaletData;
    this._props1 = VQPropMgr.getPetProp({ pet: before });
    this._props2 = VQPropMgr.getPetProp({ pet: after });
    ui.m_list_prop.numItems = this._showProp.length;
    ui.m_maxLv.m_value.text = String(PetMgr.getMaxLv(before));
    ui.m_maxLv.m_next.text = String(row.max_level);
    // The comparison is strict: a pet exactly at PET_QUALITY_S still gets 合成成功, and only one above
    // it gets 进化成功.
    ui.m_banner.title = row.quality > PetMgr.PET_QUALITY_S ? "进化成功" : "合成成功";
    ui.m_light.quality = shownGrade(row.quality);
    showPlaque(ui.m_name, row, PetMgr.getPetName(row.id, talents), after.lv);
    showPassives(ui, row, openSkillTip);
    ui.m_more.visible = others.length > 0;
    ui.m_list_more.setData(others, (pet, cell) => cell.setData(pet));
    void showLargePet(ui.m_spine, row, talents).then(frolic);
    ui.m_t0.play();
    this.playSound(row.getRealQuatily());
  }
}
