/*
 * Shows the suit skills and leaves the compass and the tokens to a VQRoleFateBuff that works on
 * the same ui. A tap goes to the controller or the buff, the server's answer comes back as an
 * event, and refresh then draws everything again from the current record.
 */
import { UI_VQRoleFateView } from "../../../res/ui/VQRoleFate";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQSkillClientTbl } from "../../tbl";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { PetCatalogue } from "../VQPet/PetCatalogue";
import { openSkillTip } from "../VQPet/petLists";
import { SUIT_TIERS, suitSkill } from "./rules";
import { VQRoleFateBuff } from "./VQRoleFateBuff";
import { FateType, VQRoleFateCtr } from "./VQRoleFateCtr";

/**
 * Indexed by the state from getFateSkill. The empty text for a locked tier is falsy and gives way
 * to the number of tokens needed, so tier 3 reads "3件信物".
 */
const STATES = ["已学会", "可学习", ""];

/** The hall of fates. */
export class VQRoleFateView extends FUIBase<UI_VQRoleFateView> {
  static override ui = UI_VQRoleFateView;
  override blockOther = true;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  /**
   * Made in onAwake, because it needs the ui; refresh and the handlers of onEnable rely on it.
   */
  private buff!: VQRoleFateBuff;

  protected override redraw(): void {
    this.refresh();
  }

  /**
   * Also the listener of VQ_ROLEFATE_DATA_CHANGED, whose optional argument arrives as activated; 0
   * means that no token was just activated.
   */
  refresh(activated = 0): void {
    const { ui, buff } = this;
    buff.refresh();
    ui.m_list_skill.setData(SUIT_TIERS, (tier, cell) => {
      const skill = suitSkill(tier);
      const state = VQRoleFateCtr.ins.getFateSkill(tier);
      cell.title = VQSkillClientTbl.getCfg(skill)?.name ?? "";
      cell.icon = PetCatalogue.parseSkillIcon(skill);
      cell.m_state.text = STATES[state] || `${tier}件信物`;
      cell.m_c1.selectedIndex = state;
      cell.m_red.visible = state === 1;
      // The handler holds the state from this refresh, so the cells must be filled again after a
      // change, or a tap would act on the old state.
      cell.setClick(() =>
        state === 1 ? VQRoleFateCtr.ins.activateSkill(tier) : openSkillTip(skill, 1),
      );
    });
    if (activated) void buff.activeAni(activated);
  }

  override onAwake(): void {
    const { ui } = this;
    this.buff = new VQRoleFateBuff(ui);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_fate.onClick(this, this.onFateClick);
    ui.m_btn_transfer.onClick(this, () => this.buff.clickTransfer());
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_ROLEFATE_DATA_CHANGED, this, this.refresh)
      .on(EventName.VQ_ROLEFATE_GET_ANI, this, () => void this.buff.getAni())
      .on(EventName.VQ_ROLE_TALENT_DATA_UPDATE, this, () => void this.buff.playTransfer());
    this.refresh();
    // Called here as well as on the event, since a talent record may have come while this page was
    // not listening.
    void this.buff.playTransfer();
  }

  /** A blessing that waits for a decision comes back before another is drawn. */
  private onFateClick(): void {
    if (VQRoleFateCtr.ins.getFateType() === FateType.Drawn) VQRoleFateCtr.ins.openTips(false);
    else this.buff.onFateClick();
  }
}
