/** The small panels beside the hall: hints, values and what a suit does. */
import { marked, raw } from "../../../../engine";
import {
  UI_VQMagicWeaponAttrTip,
  UI_VQMagicWeaponRestrain,
  UI_VQMagicWeaponSkillDescTip,
} from "../../../res/ui/VQMagicWeapon/screens";
import { UI_VQMagicWeaponNewSuitView } from "../../../res/ui/VQMagicWeapon/starUp";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";
import { VQAntiqueSuitTbl, VQAntiqueTbl, VQSkillClientTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { MagicWeaponSuitAttrRenderCB } from "./suitEffects";
import { VQMagicWeaponMgr, type WeaponAttr } from "./VQMagicWeaponMgr";
import { valueText } from "./weaponLook";

/** How the weapons are best arranged. */
export class VQMagicWeaponRestrainView extends FUIBase<UI_VQMagicWeaponRestrain> {
  static override ui = UI_VQMagicWeaponRestrain;

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }
}

/** All that the weapons give. */
export class VQMagicWeaponAttrTip extends FUIBase<UI_VQMagicWeaponAttrTip> {
  static override ui = UI_VQMagicWeaponAttrTip;

  override onEnable(props: readonly WeaponAttr[]): void {
    this.ui.m_empty.visible = props.length === 0;
    this.ui.m_list.setData(
      props.filter(({ show }) => show),
      (prop, cell) => {
        cell.m_title.text = prop.name;
        cell.m_value.text = valueText(prop);
      },
    );
  }
}

/** A skill at one of its levels. */
export class VQMagicWeaponSkillDescTip extends FUIBase<UI_VQMagicWeaponSkillDescTip> {
  static override ui = UI_VQMagicWeaponSkillDescTip;

  /**
   * The tuple is the `args` of the call that opens the panel, so its order must match
   * `openMagicWeaponNextSkillDescTip`: skill first, then level.
   */
  override onEnable([skillId, level]: [skillId: number, level: number]): void {
    const name = VQSkillClientTbl.getCfg(skillId)?.name ?? "";
    this.ui.m_title.text = `${name} ${level}级`;
    this.ui.m_desc.text = marked`${raw(PetMgr.parseSkillDesc(skillId, level))}`;
  }
}

/** A suit with its effects; with `isNew`, one of them has just woken. */
export class VQMagicWeaponNewSuitView extends FUIBase<UI_VQMagicWeaponNewSuitView> {
  static override ui = UI_VQMagicWeaponNewSuitView;

  override onEnable([suitId, isNew]: [suitId: number, isNew: boolean]): void {
    const { ui } = this;
    const row = VQAntiqueSuitTbl.getCfg(suitId);
    // The manager looks up a single suit by one of its weapons, not by the suit's own id. The
    // first weapon of the suit in the table serves for that, whether the player owns it or not.
    const member = VQAntiqueTbl.getAllCfg().find(({ suit }) => suit === suitId);
    const { vq_antique } = DC.selfVo;
    // What is worn goes first, since its record counts the pieces in the slots. Only when no worn
    // suit has this id is the record asked for through `member`.
    const worn = VQMagicWeaponMgr.ins
      .getEquipSuitDatas(vq_antique, true)
      .find((one) => one.suitId === suitId);
    const suit =
      worn ??
      VQMagicWeaponMgr.ins.getOneAntiqueSuitDatasByAntiqueId(vq_antique, member?.id ?? 0, true);
    // An unknown suit closes the panel before any field is written, and the lines below can rely
    // on both records.
    if (!row || !suit) return this.close();
    const { effects, minQuality, wearCount, suitAntiqueIdAndStateDatas: members } = suit;
    ui.m_band.title = isNew ? "套装生效" : "套装";
    ui.m_icon.url = VQMagicWeaponMgr.getSuitIcon(suitId, minQuality);
    // The second number counts the weapons that the table gives to the suit, owned or not: two
    // worn of four read 2/4.
    ui.m_title.text = `${row.name} ${wearCount}/${members.length}`;
    ui.m_story.text = row.target;
    // The renderer has to be in place before `numItems` is set, because setting the number is what
    // draws the rows. It takes each effect by its index, so the number must be the length of the
    // same list.
    ui.m_list_suitAttr.itemRenderer = (at, cell) => MagicWeaponSuitAttrRenderCB(effects, at, cell);
    ui.m_list_suitAttr.numItems = effects.length;
    ui.m_t0.play();
  }
}
