/*
 * Shows the notices of wanted bosses, the pet chances of each and a button to the hang-up window.
 * redraw() takes chances, rows and the button's look from VQBossWantedMgr. The cells ask for a tip
 * through an event, to which onEnable subscribes and whose payload is typed at the end. What
 * onAwake sets up for the tip and the function node, onDestroy takes down.
 */
import type { PointLike } from "../../../../engine";
import { EnumVQHangUpSecretPlace, FunctionOpenType } from "../../../message/enums";
import { UI_VQBossWantedView } from "../../../res/ui/VQBossWanted";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQBossWantedTbl, VQPetTbl, VQQualityTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PetMgr } from "../VQPet/PetMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { BossTip } from "./BossTip";
import "./BossWantedListItem";
import { showChances } from "./showChances";
import { VQBossWantedMgr } from "./VQBossWantedMgr";

const PERCENT = 100;

/** The notices of the wanted bosses, the easiest first. */
export class VQBossWantedView extends FUIBase<UI_VQBossWantedView> {
  static override ui = UI_VQBossWantedView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_BOSS_WANTED_DATA_CHANGED,
    EventName.STOCK_CHANGED,
  ];
  private tip!: BossTip;

  protected override redraw(): void {
    showChances(this.ui, VQBossWantedMgr.ins);
    this.ui.m_list.setData(VQBossWantedTbl.rows, (row, cell) => cell.show(this, row));
    this.refreshHangUp();
  }

  /** The chances that a pet comes along, beside what was tapped. */
  openOrCloseTips(pos: PointLike, data: VQBossWantedTbl): void {
    this.tip.toggle(pos, (tips) => {
      tips.m_title.text = "也许跟来的";
      tips.m_list.setData(data.probability, ([pet, chance], line) => {
        // The same animal may come in several qualities.
        const grade = VQQualityTbl.getCfg(VQPetTbl.getCfg(Number(pet))?.quality ?? 0);
        const name = PetMgr.getPetName(Number(pet)) ?? "";
        line.m_name.set({ text: `${grade?.quality ?? ""} ${name}`, color: grade?.color });
        // The chance is a fraction: 0.05 reads 5.00% and 0.001 reads 0.10%. Without the decimals
        // the rarest would read 0%.
        line.m_title.text = `${(chance * PERCENT).toFixed(2)}%`;
      });
      tips.m_text.text = data.deupty_rate;
    });
  }

  /**
   * Once the first notice is open, the window is asked for. If only the function is open, a notice
   * says that it is not available yet; with neither, the tap does nothing.
   */
  onClickHangUp(): void {
    const { hangUpBossWanted } = FunctionOpenType;
    if (canWatch())
      E.ins.event(EventName.VQ_OPEN_HANGUP_SECRET_PLACE_VIEW, [EnumVQHangUpSecretPlace.BossWanted]);
    else if (VQFunctionOpenMgr.ins.isOpen(hangUpBossWanted)) FloatEffect.upItems("未开启");
  }

  /**
   * The id can be ignored as long as this view registers for a single function.
   */
  setOpenState(_id: number, open: boolean): void {
    this.ui.m_btn_hangUp.visible = open;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    this.tip = new BossTip(ui.m_tipLayer);
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // The purchase is sent only when the button's own check passes.
    ui.m_btn_buy.onClick(this, () => ui.m_btn_buy.check() && VQBossWantedMgr.ins.buy());
    ui.m_btn_hangUp.onClick(this, this.onClickHangUp);
    VQReddotManager.ins.bindReddot(ui.m_btn_hangUp.m_red, VQReddotConst.hangUpSjBoss);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, FunctionOpenType.hangUpBossWanted);
  }

  override onEnable(): void {
    E.ins.on(EventName.OPEN_OR_CLOSE_EQUIP_LEADER_RANDOM_TIPS, this, this.openOrCloseTips);
    this.redraw();
    this.showLatest();
  }

  override onDestroy(): void {
    // This also takes the tip's listeners off the stage, where they would outlive the window.
    this.tip.remove();
    // The manager stays when the window goes, so a sweep still marked as under way would block
    // those of the next window.
    VQBossWantedMgr.ins.isSweeping = false;
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, FunctionOpenType.hangUpBossWanted);
  }

  /** The last notice that he can read pays best. */
  private showLatest(): void {
    // With the first three notices open the index is 2. With none open it is -1, which the next
    // line turns into 0.
    const latest = VQBossWantedTbl.rows.findLastIndex((row) => VQBossWantedMgr.ins.isOpen(row));
    this.ui.m_list.scrollToView(Math.max(0, latest));
  }

  /**
   * Runs with each redraw, since a new record can open the first notice. Only the look changes
   * here, so onClickHangUp asks canWatch() again.
   */
  private refreshHangUp(): void {
    this.ui.m_btn_hangUp.grayed = !canWatch();
  }
}

/** Nobody can be watched before the first notice can be read. */
const canWatch = (): boolean => VQBossWantedMgr.ins.isOpen(VQBossWantedTbl.rows[0]);

/**
 * Merges into the event payloads of E, so that the compiler checks the order of place and row. It
 * adds nothing at run time.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.OPEN_OR_CLOSE_EQUIP_LEADER_RANDOM_TIPS]: [pos: PointLike, data: VQBossWantedTbl];
  }
}
