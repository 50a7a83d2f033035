/*
 * Shows the provisional entrants of each division before the line-up is fixed. Opening the page
 * asks for one list per division, and the answers arrive separately through onUsers, which stores
 * them by division. The three figures come from the first division, while the group lists follow
 * the division selected in m_c1. The first answer that contains the player moves the selection to
 * his division.
 */
import type { cTournamentUser } from "../../../message/vq/tournamentData";
import { type Champion, UI_VQGongFuFightStage1Page } from "../../../res/ui/VQGongFu";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQHeadTitleTbl } from "../../tbl";
import { showPlayer } from "../../utils/VQViewUtils";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { hasSelf, powerText, showEntrant, showName } from "./entrants";
import { VQGongFuData } from "./GFData";
import { DIVISIONS, groupsOf } from "./rules";
import { runStageTime } from "./stageTime";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

const CHAMPION_SCALE = 0.85;
const FIRST_DIVISION = 1;

/** While the lists are open: who would enter for the own town. */
export class VQGongFuFightStage1Page extends FUIBase<UI_VQGongFuFightStage1Page> {
  static override ui = UI_VQGongFuFightStage1Page;

  /**
   * Lists by division. They are not emptied on opening, so a reopened page starts with what it
   * received before.
   */
  private readonly users = new Map<number, cTournamentUser[]>();
  /** The page opens on the player's own division. */
  private seeksSelf = true;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.showGroups);
  }

  override onEnable(): void {
    this.seeksSelf = true;
    // Listening starts before the requests go out, so no answer can slip past.
    E.ins.on(EventName.VQ_GONGFU_TEMP_GROUP_DATA, this, this.onUsers);
    for (const qu of DIVISIONS) VQGongFuCtrl.inst.requestTempGroup(qu);
    runStageTime(this);
    this.showChampions();
    this.showGroups();
  }

  private onUsers(qu: number, users: cTournamentUser[]): void {
    this.users.set(qu, users);
    if (qu === FIRST_DIVISION) this.showChampions();
    if (this.seeksSelf && hasSelf(users)) {
      // One jump per opening: later answers must not pull the selection away again. Division 2 of
      // three gives index 1.
      this.seeksSelf = false;
      this.ui.m_c1.selectedIndex = DIVISIONS.length - qu;
    }
    // Needed besides the change handler, because an answer for the division already selected does
    // not move the index.
    this.showGroups();
  }

  private showChampions(): void {
    const { m_role0, m_role1, m_role2 } = this.ui;
    const users = this.users.get(FIRST_DIVISION) ?? [];
    // With fewer than three entrants, at() gives undefined and showChampion hides that figure.
    [m_role0, m_role1, m_role2].forEach((role, at) => showChampion(role, users.at(at)));
  }

  private showGroups(): void {
    const { m_panel, m_c1 } = this.ui;
    const ui = m_panel.m_content;
    const division = DIVISIONS.length - m_c1.selectedIndex;
    const groups = groupsOf(this.users.get(division) ?? []);
    const lists = [ui.m_list0, ui.m_list1, ui.m_list2, ui.m_list3, ui.m_list4, ui.m_list5];
    const names = [ui.m_group0, ui.m_group1, ui.m_group2, ui.m_group3, ui.m_group4, ui.m_group5];
    // Slots are touched just for the entries groupsOf returns, so an empty group must still be in
    // its result for its old list to disappear. More than six entries would run past both arrays.
    groups.forEach((group, at) => {
      names[at].set({ title: VQGongFuData.groupNames[at] ?? "", visible: group.length > 0 });
      lists[at].visible = group.length > 0;
      lists[at].setData(group, showEntrant);
    });
  }
}

function showChampion(role: Champion, user: cTournamentUser | undefined): void {
  role.visible = user !== undefined;
  if (!user) return;
  opensCard(role, user.username);
  VQHeadTitleTbl.setTitle(role.m_titleIcon, user.curTitle);
  showName(role, user);
  role.m_power.text = powerText(user);
  const { username, sex, job: skinCloth, jobW: skinWeapon, skinWing } = user;
  const look = { username, sex, skinCloth, skinWeapon, skinWing };
  // The result is not awaited; name, title and power are already set while the figure loads.
  void showPlayer(role.m_role, look, CHAMPION_SCALE);
}
