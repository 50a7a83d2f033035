/*
 * Lets the role pick its first element and sends the choice. The list and the details are both
 * filled from VQRoleTransferTbl, and the chosen index links them. The choice goes out through
 * VQRoleTalentMgr; the window closes only when a talent record shows that an element is set, and
 * the talent view opens in its place.
 */
import { Sex } from "../../../message/enums";
import { type Job, UI_VQRoleTransferView } from "../../../res/ui/VQRoleFate";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQRoleTransferTbl, VQSkillClientTbl } from "../../tbl";
import { showPlayer } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { PetCatalogue } from "../VQPet/PetCatalogue";
import { openSkillTip } from "../VQPet/petLists";
import { VQRoleTalentMgr } from "../VQRoleTalent/VQRoleTalentMgr";
import { ELEMENT_NAMES } from "../VQRoleTalent/elements";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

const FIGURE_SCALE = 0.9;

/** All tokens of fate are in place: the hero chooses his element. */
export class VQRoleTransferView extends FUIBase<UI_VQRoleTransferView> {
  static override ui = UI_VQRoleTransferView;
  override blockOther = true;

  /**
   * An index into the table's rows, not the number of an element; that number is the row's job.
   */
  private at = 0;

  refresh(): void {
    const { ui } = this;
    // The list is filled from the same getAllCfg, in the same order, so the tapped index fits this
    // row.
    const row = VQRoleTransferTbl.getAllCfg()[this.at];
    ui.m_name.text = `${ELEMENT_NAMES[row.job]}元素 · ${row.tags.join(" ")}`;
    ui.m_des.text = row.des;
    ui.m_list_skill.setData([row.skillId, row.skillId2], (skill, cell) => {
      cell.title = VQSkillClientTbl.getCfg(skill)?.name ?? "";
      cell.icon = PetCatalogue.parseSkillIcon(skill);
      cell.m_state.text = "";
      cell.m_red.visible = false;
      cell.setClick(() => openSkillTip(skill, 1));
    });
    // The first choice is free, and this is where it is made.
    ui.m_cost.visible = false;
  }

  override onAwake(): void {
    const { ui } = this;
    const { sex } = DC.selfVo;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_list.onClickItem(this, (_, index) => {
      this.at = index;
      this.refresh();
    });
    ui.m_btn_sure.onClick(this, () => this.choose());
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_list.setData(VQRoleTransferTbl.getAllCfg(), (row, cell: Job) => {
      const skinCloth = sex === Sex.Male ? row.maleAvatar : row.femaleAvatar;
      cell.title = `${ELEMENT_NAMES[row.job]}元素`;
      cell.m_des.text = row.tags.join(" ");
      // The spread makes a new object, so the row's clothes are put on a copy and the role itself
      // keeps its own. The call is not awaited, and the list does not wait for the figures.
      void showPlayer(cell.m_pos, { ...DC.selfVo, sex, skinCloth }, FIGURE_SCALE);
    });
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_ROLE_TALENT_DATA_UPDATE, this, this.onChosen);
    // Marks the cell that belongs to the details shown by refresh; setting at alone would not move
    // the selection.
    this.ui.m_list.selectedIndex = this.at;
    this.refresh();
  }

  private choose(): void {
    // Once roleType is set, takeElement would send Switch instead of Choose, and that costs a
    // stone. This page offers the free choice alone, so it stops here.
    if (DC.selfVo.userRoleTalentData.roleType !== 0) FloatEffect.upItems("已经开启了");
    else VQRoleTalentMgr.ins.takeElement(VQRoleTransferTbl.getAllCfg()[this.at].job);
  }

  private onChosen(): void {
    // The event comes with every talent record, also one that brings no element, such as an
    // awakening. The page stays open for those.
    if (DC.selfVo.userRoleTalentData.roleType === 0) return;
    this.close();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoleTalentChangeNewView, {
      args: false,
      destroyOther: false,
    });
  }
}
