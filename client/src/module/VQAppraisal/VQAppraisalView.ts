/*
 * Draws the pavilion for the present moment: appraisalAt turns the server's clock into a stage,
 * and the manager's state gives the guess, the crowd and the verdicts. Server answers and clock
 * updates both lead to refresh, which redraws everything. When a countdown ends the view asks the
 * server again, and the change event that follows brings in the next stage.
 */
import { UI_VQAppraisalView } from "../../../res/ui/VQAppraisal";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQPlayinghouseRewardTbl } from "../../tbl";
import { dayStart } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { spokenDays, spokenTime } from "../../utils/spoken";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { appraisalAt, AppraisalStage, pavilionRow, Verdict } from "./rules";
import { Stage0, Stage1, Stage2, Stage3, type StagePanel } from "./stages";
import { VQAppraisalMgr } from "./VQAppraisalMgr";

const { Closed, Verdicts, Soon, Running } = AppraisalStage;
const titles = {
  [Closed]: "鉴宝阁打烊",
  [Verdicts]: "等下一轮",
  [Soon]: "就要开始了",
  [Running]: "云娘掌眼中",
};
const times = {
  [Closed]: "{time}后开门",
  [Verdicts]: "{time}后下一轮",
  [Soon]: "{time}后开始",
  [Running]: "还收{time}",
};

/** The master at her table. Whoever brings something hears in the same round what it is. */
export class VQAppraisalView extends FUIBase<UI_VQAppraisalView> {
  static override ui = UI_VQAppraisalView;
  override blockOther = true;

  private readonly mgr = VQAppraisalMgr.ins;
  /**
   * Filled in onAwake, which has to run before refresh looks a panel up.
   */
  private stages!: Record<AppraisalStage, StagePanel>;
  private stage: AppraisalStage | undefined;

  override onAwake(): void {
    const { ui, mgr } = this;
    const { m_stage0, m_stage1, m_stage3 } = ui;
    const { week_open, open_time } = pavilionRow();
    // open_time counts seconds from midnight, so 72000 means 20:00; the day's start turns it into
    // a full time.
    const opens = spokenTime(dayStart(ServerTime.serverTime) + open_time);
    m_stage0.m_desc.text = `${spokenDays(week_open)}${opens}，带上你看不准的东西`;
    this.stages = {
      [Closed]: new Stage0(),
      [Verdicts]: new Stage1(m_stage1, mgr),
      [Soon]: new Stage2(),
      [Running]: new Stage3(),
    };
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_result.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAppraisalResultView, {
        showAni: enumWindowAniType.Scale,
        destroyOther: false,
      }),
    );
    ui.m_btn_chat.onClick(this, () => E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true]));
    m_stage3.m_btn_1.onClick(this, () => mgr.handIn(Verdict.Real));
    m_stage3.m_btn_2.onClick(this, () => mgr.handIn(Verdict.Mended));
    m_stage3.m_btn_3.onClick(this, () => mgr.handIn(Verdict.Fake));
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_APPRAISAL_CHANGED, this, this.refresh)
      .on(EventName.SERVER_TIME_UPDATE, this, this.refresh);
    // Draws what the manager already holds, so the window is not blank while the inquiry is under
    // way.
    this.refresh();
    this.inquire();
  }

  protected override inquire(): void {
    this.mgr.look();
  }

  override onDisable(): void {
    // The stage is undefined until the first refresh, and then there is no panel to stop.
    if (this.stage !== undefined) this.stages[this.stage].clearTimer();
  }

  private refresh(): void {
    const { ui, mgr } = this;
    const { guess, present, verdicts } = mgr.state;
    const { stage, until } = appraisalAt(ServerTime.serverTime);
    // The panel being left is found by the old stage, so its timer is cleared before the field is
    // overwritten.
    if (this.stage !== undefined && this.stage !== stage) this.stages[this.stage].clearTimer();
    this.stage = stage;
    // The enum's numbers serve as the controller's pages, so renumbering AppraisalStage would show
    // the wrong panel.
    ui.m_c1.selectedIndex = stage;
    // Looks at the stage in the very second the verdicts end. If rounds last 300 and the house
    // shuts 600 after opening, the second round's verdicts end at 600, which is already Closed, so
    // no next round is promised.
    const isLast = stage === Verdicts && appraisalAt(until).stage === Closed;
    ui.m_title.title = isLast ? "今晚看完了" : titles[stage];
    ui.m_time.until(until, {
      words: isLast ? "{time}后打烊" : times[stage],
      onEnd: () => mgr.look(),
    });
    ui.m_stage2.m_time.until(until);
    ui.m_stage3.m_c1.selectedIndex = Number(guess > 0);
    // The guess picks the page directly: 0 for nothing handed in, 1 to 3 for the values of
    // Verdict.
    ui.m_stage3.m_c2.selectedIndex = guess;
    // Once the hall has answered he is there himself.
    ui.m_present.set({ title: `在场${present}人`, visible: present > 0 && stage !== Closed });
    this.stages[stage].refresh();
    const last = verdicts.at(0);
    const said = last && VQPlayinghouseRewardTbl.getCfg(last.cfgId)?.describe;
    const words = said ? `${last.nickname}那件？${said}` : "东西放桌上，人往后站。";
    ui.m_words.text = stage === Closed ? "打烊了。东西先收好，别摔着。" : words;
  }
}
