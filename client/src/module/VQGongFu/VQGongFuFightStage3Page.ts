import { UI_VQGongFuFightStage3Page } from "../../../res/ui/VQGongFu";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { townName } from "./entrants";
import { GFSession, VQGongFuData } from "./GFData";
import { DIVISIONS } from "./rules";
import { VQGFChatMgr } from "./VQGFChatMgr";
import { VQGFFightCon } from "./VQGFFightCon";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

/** The evenings of the fights: the board of the division whose turn it is. */
export class VQGongFuFightStage3Page extends FUIBase<UI_VQGongFuFightStage3Page> {
  static override ui = UI_VQGongFuFightStage3Page;

  protected override readonly follows = [
    EventName.VQ_GONGFU_FIGHT_DETAIL,
    EventName.VQ_GONGFU_FIGHT_IS_END,
    EventName.VQ_GONGFU_USER_LIST,
    EventName.SERVER_TIME_UPDATE,
  ];
  private board!: VQGFFightCon;
  private chat!: VQGFChatMgr;

  override onAwake(): void {
    const { ui } = this;
    const showAni = enumWindowAniType.Scale;
    this.board = new VQGFFightCon(ui, ui.m_title);
    this.chat = new VQGFChatMgr(ui);
    ui.m_btn_playback.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGongFuDetailView, { args: 0, showAni }),
    );
    ui.m_btn_guess.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGongFuGuessView, { showAni }),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_guess.m_red, VQReddotConst.playGongFuBetReward);
  }

  override onEnable(): void {
    this.chat.enable(this);
    this.redraw();
  }

  override onDisable(): void {
    // onEnable builds no new board, so dispose has to leave this one usable for the next opening.
    this.board.dispose();
  }

  protected override redraw(): void {
    const { ui, board } = this;
    const ctrl = VQGongFuCtrl.inst;
    const { fightRecord, dayGameEnd } = ctrl.data;
    // A positive answer is the division itself, -1 leads to the highest number, and anything else
    // to division 1.
    const today = board.whichQuToday();
    // Before the first evening the lowest division stands ready.
    const qu = today > 0 ? today : today === -1 ? DIVISIONS.length : 1;
    const latest = fightRecord?.sessionsOf(qu).at(-1);
    // A start of 0 for today falls through to the scheduled start of the division.
    const start = ctrl.todayFightStartTime() || ctrl.getFightStartTime(qu);
    const isOver = dayGameEnd[qu - 1] === 1;
    // A latest match at 5000 with an interval of 90 puts the next at 5090. Once the division is
    // over, the start of the next one replaces this, or 0 after division 1.
    let target = latest ? latest.time + board.interval : start;
    if (isOver) target = qu > 1 ? ctrl.getFightStartTime(qu - 1) : 0;
    // The match that decides the division is followed by none.
    else if (latest && latest.finalVictory >= 0) target = 0;
    const bout = latest ?? firstBout(qu);
    ui.m_division.title = VQGongFuData.quNames[qu - 1];
    ui.m_blueName.text = fightRecord ? townName(fightRecord.blueSvrId) : "";
    ui.m_redName.text = fightRecord ? townName(fightRecord.redSvrId) : "";
    ui.m_empty.visible = !ctrl.getQuHasFight(qu);
    // A negative start time is passed on as 0.
    board.show(bout, Math.max(target, 0));
    ui.m_time2.text = isOver ? "下一区" : latest ? "下一场" : "第一场";
  }
}

/** Who will meet first, before anybody has. */
function firstBout(qu: number): GFSession | undefined {
  const { blueList = [], redList = [] } = VQGongFuCtrl.inst.data.userListData?.users[qu] ?? {};
  // A pairing needs both sides; an empty list would also make the group index below -1.
  if (blueList.length === 0 || redList.length === 0) return undefined;
  const bout = new GFSession(0);
  // The last group of each town meets first. Twelve entrants give floor(11 / 5) = 2, so the slice
  // from 10 holds the last two; ten give 1 and a full five.
  const [blue, red] = [blueList, redList].map((list) => Math.floor((list.length - 1) / 5));
  Object.assign(bout, { qu, isFake: true, blueGroup: blue, redGroup: red });
  const [left, right] = [blueList.slice(blue * 5), redList.slice(red * 5)];
  // The longer side sets the number of lines. Two against five gives five lines, the last three
  // with an empty name on the shorter side.
  bout.userfight = Array.from({ length: Math.max(left.length, right.length) }, (_, line) => ({
    blueUsername: left[line]?.username ?? "",
    redUsername: right[line]?.username ?? "",
    hasFight: false,
    guid: "",
  }));
  return bout;
}
