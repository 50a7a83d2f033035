/*
 * Shows the state of the two buildings, the examiner of the round and the player's standing, and
 * leads on to the other windows. Data comes from VQQinLingMgr: one request goes out on enabling,
 * and the screen is redrawn every second besides. The buildings are entered by raising events, the
 * smaller windows through openWindow.
 */
import { timer } from "../../../../../engine";
import { UI_VQQinLingMainView } from "../../../../res/ui/VQQinLing";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { VQQinLingTbl } from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { closeWithoutGuild } from "../../VQGuild/view/closeWithoutGuild";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { levelCount } from "../rules";
import { VQQinLingMgr } from "../VQQinLingMgr";
import { openWindow } from "./openWindow";

/** The court before the examiner's hall and the vault. */
export class VQQinLingMainView extends FUIBase<UI_VQQinLingMainView> {
  static override ui = UI_VQQinLingMainView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_QIN_LING_INFO_UPDATE,
    EventName.VQ_QIN_LING_BAO_KU_DOOR_REFRESH,
  ];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_exam.m_title.title = "考场";
    ui.m_vault.m_title.title = "宝库";
    const trial = VQQinLingMgr.ins;
    // Both buildings tell on their own when they open.
    const look = () => undefined;
    // The reasons are passed as functions, so they are worked out when asked for and not frozen at
    // the moment of waking.
    offer(this, ui.m_exam, () => trial.whyNoTrial(), enterExam, look);
    offer(this, ui.m_vault, () => trial.whyNoVault(), enterVault, look);
    ui.m_btn_rank.onClick(this, () => openWindow(UINameConst.VQQinLingRankView));
    ui.m_btn_log.onClick(this, () => openWindow(UINameConst.VQQinLingLogView));
    ui.m_btn_gift.onClick(this, () => openWindow(UINameConst.VQQinLingGiftView));
    ui.m_btn_info.onClick(this, () => openWindow(UINameConst.VQQinLingBaoKuHelpView));
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_exam.m_red, VQReddotConst.guildTrialExam);
    VQReddotManager.ins.bindReddot(ui.m_vault.m_red, VQReddotConst.guildTrialVault);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    // The time until the vault opens runs down without any word from the server, so the texts are
    // renewed each second.
    timer.loop(1000, this, this.redraw);
    VQQinLingMgr.ins.reqInfo();
    // Draws before the answer to reqInfo has come, so everything in redraw must bear a missing
    // info or examiner.
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const trial = VQQinLingMgr.ins;
    const { info, isActivityStart, baoKuOpenTimeLeft } = trial;
    const examiner = VQQinLingTbl.getCfg(trial.qinLingID);
    ui.m_week.title = trial.activityStartTimeString;
    ui.m_exam.m_state.text = isActivityStart ? `今天还能考 ${trial.soloFightsLeft} 回` : "这周放假";
    // 0 or less means that the door is already open.
    ui.m_vault.m_state.text =
      baoKuOpenTimeLeft > 0 ? `${trial.formatString1(baoKuOpenTimeLeft)}后开门` : "门开着";
    ui.m_examiner.setVars({ name: examiner?.name ?? "还没到" });
    ui.m_desc.text = examiner?.desc ?? "";
    // Without info the figures below would be mere fallbacks, so they stay hidden until it is
    // there.
    ui.m_score.visible = info !== undefined;
    // The level counts from 0 and is shown from 1, but never above the number of levels: with 30
    // levels, level 4 shows 5 and level 30 still shows 30.
    ui.m_score.setVars({
      damage: StringUtils.convertNum(info?.accumDamage ?? 0),
      level: Math.min((info?.level ?? 0) + 1, levelCount()),
      help: info?.assistCount ?? 0,
    });
  }
}

/**
 * Standing below the class is no trouble: onAwake reads these constants only when a view wakes,
 * after the whole module has run.
 */
const enterExam = () => E.ins.event(EventName.VQ_QIN_LING_PRE_OPEN_CLOSE, [true]);
const enterVault = () => E.ins.event(EventName.VQ_QIN_LING_BAO_KU_MAIN_OPEN_CLOSE, [true]);
