/*
 * Draws the detail window from the shared data in VQGongFuCtrl, which it never changes. Tab and
 * division live in two UI controllers, and a change of either runs redraw, which fills all tabs at
 * once rather than the open one alone. Until a fight or a tap has settled the division, redraw
 * picks one itself first. While the latest match of the shown division is running, a timer calls
 * redraw once more at its end.
 */
import { timer } from "../../../../engine";
import { type ScoreRow, UI_VQGongFuDetailView } from "../../../res/ui/VQGongFu";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { ownDivision, showEntrant, townName } from "./entrants";
import { VQGongFuData } from "./GFData";
import { DIVISIONS, matchSeconds } from "./rules";
import { VQGFMatchPlaybackPage } from "./VQGFMatchPlaybackPage";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

enum Tab {
  Records = 0,
  Users = 1,
  Scores = 2,
}

/** The week in detail: every duel, both lists, and the score of each division. */
export class VQGongFuDetailView extends FUIBase<UI_VQGongFuDetailView> {
  static override ui = UI_VQGongFuDetailView;

  protected override readonly follows = [
    EventName.VQ_GONGFU_FIGHT_DETAIL,
    EventName.VQ_GONGFU_USER_LIST,
    EventName.SERVER_TIME_UPDATE,
  ];

  private records!: VQGFMatchPlaybackPage;
  /** Neither the player nor a fight has named a division yet. */
  private isUndecided = true;

  /**
   * The selector counts backwards: with three divisions, index 0 is division 3 and index 2 is
   * division 1.
   */
  private get division(): number {
    return DIVISIONS.length - this.ui.m_qu.selectedIndex;
  }

  override onAwake(): void {
    const { ui } = this;
    this.records = new VQGFMatchPlaybackPage(ui.m_records);
    ui.m_tab.onChanged(this, this.redraw);
    ui.m_qu.onChanged(this, this.redraw);
    [ui.m_btn_qu0, ui.m_btn_qu1, ui.m_btn_qu2].forEach((button, at) =>
      button.onClick(this, () => {
        // The flag falls before the index moves; otherwise the redraw set off by the change would
        // run chooseDivision and undo the tap.
        this.isUndecided = false;
        ui.m_qu.selectedIndex = at;
      }),
    );
  }

  override onEnable(tab: Tab = Tab.Records): void {
    this.ui.m_tab.selectedIndex = tab;
    this.isUndecided = true;
    this.redraw();
  }

  /**
   * Takes the first division in DIVISIONS with a session, else the player's own, else index 0.
   * Without a session the flag stays up, so a later redraw chooses again once more data is there.
   */
  private chooseDivision(): void {
    const fought = VQGongFuCtrl.inst.data.fightRecord;
    const latest = DIVISIONS.find((qu) => fought?.sessionsOf(qu).length);
    this.isUndecided = latest === undefined;
    this.ui.m_qu.selectedIndex = DIVISIONS.length - (latest ?? ownDivision() ?? DIVISIONS.length);
  }

  protected override redraw(): void {
    if (this.isUndecided) this.chooseDivision();
    // The division is read after chooseDivision, which may just have moved the index.
    const { ui, division } = this;
    const tab: Tab = ui.m_tab.selectedIndex;
    const { fightRecord, userListData } = VQGongFuCtrl.inst.data;
    ui.m_towns.visible = userListData !== undefined;
    ui.m_blueName.text = townName(userListData?.blueSvrId ?? 0);
    ui.m_redName.text = townName(userListData?.redSvrId ?? 0);
    const matches = this.records.show(division);
    const { blueList = [], redList = [] } = userListData?.users[division] ?? {};
    ui.m_blue.setData(blueList, showEntrant);
    ui.m_red.setData(redList, showEntrant);
    ui.m_scores.setData(fightRecord ? DIVISIONS : [], showScore);
    // The order has to match the values of Tab, which index this array.
    const isEmpty = [matches === 0, blueList.length === 0, !fightRecord];
    ui.m_empty.visible = isEmpty[tab];
    // A redraw can come before the timer fires; clearing first keeps a single one pending.
    timer.clear(this, this.redraw);
    const running = fightRecord?.sessionsOf(division).at(-1);
    // Counted in seconds: a match begun at 1000 that lasts 60 has 15 left at 1045, so the timer
    // gets 15000 ms.
    const left = running ? running.time + matchSeconds() - ServerTime.serverTime : 0;
    if (left > 0) timer.once(left * 1000, this, this.redraw);
  }
}

function showScore(qu: number, cell: ScoreRow): void {
  const { fightRecord, dayGameEnd } = VQGongFuCtrl.inst.data;
  const last = fightRecord?.decidedOf(qu).at(-1);
  const sides = [
    [cell.m_blue, cell.m_blueMore],
    [cell.m_red, cell.m_redMore],
  ] as const;
  cell.m_title.text = VQGongFuData.quNames[qu - 1];
  sides.forEach(([total, more], side) => {
    // Side 0 is blue and side 1 red. Before a first decided match all three numbers fall back to
    // 0.
    const [score = 0, kills = 0, standing = 0] = last?.scores[side] ?? [];
    const isOver = dayGameEnd[qu - 1] === 1;
    const hasWon = isOver && last?.finalVictory === side;
    // For side 0 this asks whether 1 has won. A negative finalVictory matches neither side, so
    // nobody is marked.
    const hasLost = isOver && last?.finalVictory === 1 - side;
    // Whom a beaten side has left has won as often as one may, and could not be sent again.
    const left = hasLost && standing > 0 ? "歇着" : "还站着";
    total.text = `${score}分${hasWon ? " · 胜" : ""}`;
    more.text = last ? `请下${kills}位 · ${left}${standing}位` : "还没开打";
  });
}
