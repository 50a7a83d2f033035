/*
 * Draws the opponents of one arena into the window that owns it, with the ticket count, the
 * refresh button and the running countdowns. `open` asks `ArenaMgr` for opponents but draws at
 * once from `DC.selfVo.arenaData`; the window calls `refreshList` again when new data has come.
 * `refreshList` keeps the drawn array in `rivals`, and the one-second tick looks opponents up
 * there by the index of their cell. The tick only renews the button and the protection of existing
 * cells, so rows are not built again every second.
 */
import { timer } from "../../../../engine";
import type { enumArenaType } from "../../../message/enums";
import type { ArenaUserData } from "../../../message/game/ArenaMsg";
import type {
  RivalRow,
  UI_VQArenaChallengeListViewNew,
  UI_VQArenaChallengListView,
} from "../../../res/ui/VQArena";
import { DC } from "../../manager/DataCenter";
import { type FUIBase, offer } from "../../manager/FGUI";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { ArenaMgr } from "./ArenaMgr";
import { protectionLeft } from "./rules";
import { intoFight } from "./tickets";

/**
 * The values are page indexes of the row's `m_state`: Normal selects page 0, Protected page 1.
 * Reordering them would show the wrong page.
 */
enum RowState {
  Normal,
  Protected,
}

/** The opponents with their protection, the refresh and its cooldown, for each screen that has them. */
export class RivalList {
  arenaType!: enumArenaType;
  private rivals: ArenaUserData[] = [];

  /** `view` owns the timers, and ends them when it closes. */
  constructor(
    private readonly view: FUIBase<UI_VQArenaChallengeListViewNew | UI_VQArenaChallengListView>,
  ) {}

  /** Tells one list from the next. */
  get names(): string {
    return this.rivals.map(({ username }) => username).join();
  }

  /**
   * The last moment at which the button still cools. With a last refresh at 1000 and a
   * `refresh_time` of 30 it is 1030. Until the settings are there the cooldown counts as 0.
   */
  private get refreshAt(): number {
    const { lastRefreshTime } = DC.selfVo.arenaData;
    return lastRefreshTime + (ArenaMgr.settings?.refresh_time ?? 0);
  }

  /** Asks for the opponents as they are now, and shows those that are known. */
  open(arenaType: enumArenaType): void {
    this.arenaType = arenaType;
    ArenaMgr.inst.askRivals(arenaType);
    timer.loop(1000, this.view, this.tick);
    this.showReward();
    this.refreshTicket();
    // Draws what is known before the answer comes. For an empty list it also shows `m_noRivals`,
    // so the hiding has to follow it.
    this.refreshList();
    // Whether there is nobody only the answer tells.
    this.view.ui.m_noRivals.visible = false;
  }

  refreshList(): void {
    // Without settings nothing is drawn, and `rivals` keeps its former content.
    if (!ArenaMgr.settings) return;
    const { m_list, m_noRivals } = this.view.ui;
    this.rivals = DC.selfVo.arenaData.fightUserList;
    m_noRivals.visible = this.rivals.length === 0;
    m_list.setData(this.rivals, (rival, cell, index) => {
      // Written into the opponent's own object, the same one that `intoFight` receives on a press.
      rival.idx = index;
      renderRival(rival, cell);
      offer(
        this.view,
        cell.m_btn_fight,
        () => ArenaMgr.whyNoFight(),
        () => intoFight(rival),
      );
    });
    this.updateRefreshCD();
  }

  refreshTicket(): void {
    const { settings, ticketCount } = ArenaMgr;
    const { m_ticket, m_ticketIcon } = this.view.ui;
    if (!settings) return;
    m_ticketIcon.icon = ItemMgr.getItemIcon(settings.play_cost[0][0]);
    m_ticket.text = `还能打 ${ticketCount} 场`;
  }

  onRefresh(): void {
    // The limit itself still belongs to the cooldown: with `refreshAt` at 1030 a press at 1030
    // does nothing, and one at 1031 asks. `updateRefreshCD` grays the button by the same
    // comparison, so the two must change together.
    if (ServerTime.serverTime <= this.refreshAt) return;
    ArenaMgr.inst.askRivals(this.arenaType, true);
  }

  /**
   * An arrow function, because the timer is given the view as owner while the work needs `this` to
   * be the list.
   */
  private readonly tick = (): void => {
    this.updateRefreshCD();
    this.updateSaveTime();
  };

  private updateRefreshCD(): void {
    const { m_btn_refresh: button } = this.view.ui;
    const isCooling = ServerTime.serverTime <= this.refreshAt;
    button.grayed = isCooling;
    button.title = isCooling
      ? DateUtil.getMS_countdown(this.refreshAt - ServerTime.serverTime)
      : "换一批";
  }

  private updateSaveTime(): void {
    const { m_list } = this.view.ui;
    for (const cell of m_list.cells) {
      // A cell's index is its place in `rivals`, which holds as long as the list was filled from
      // that same array.
      const rival = this.rivals.at(m_list.indexOfCell(cell));
      if (rival) showProtection(rival, cell);
    }
  }

  private showReward(): void {
    this.view.ui.m_costs.setData(ArenaMgr.settings?.play_reward ?? [], ([key, count], label) => {
      label.m_icon.icon = ItemMgr.getItemIcon(key);
      label.m_title.text = `x${count}`;
    });
  }
}

function renderRival(rival: ArenaUserData, cell: RivalRow): void {
  const { username, nickname, headIcon, cLv, sex, combatPower, arenaScore, fName } = rival;
  cell.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
  opensCard(cell, username, fName);
  cell.m_name.text = nickname;
  cell.m_power.setVars({ power: StringUtils.convertNum(combatPower) });
  cell.m_score.setVars({ score: arenaScore });
  showProtection(rival, cell);
}

function showProtection({ protectTime }: ArenaUserData, cell: RivalRow): void {
  const left = protectionLeft(protectTime, ServerTime.serverTime);
  // Once the time has run out the tick turns the row back to Normal by itself. The old text in
  // `m_time` stays as it is.
  cell.m_state.selectedIndex = left > 0 ? RowState.Protected : RowState.Normal;
  if (left > 0) cell.m_time.text = DateUtil.getMS_countdown(left);
}
