/*
 * Shows two roads with their pictures and the commonest kind of monster behind each, and takes one
 * press on a side and one on the button. Opening resets what the last fork left behind, listens
 * for the team's events and starts a one-second tick for the countdown. A press on a side changes
 * only this view; the button sends the choice, as a decision from the leader and as a
 * recommendation from anybody else. The view closes itself once a route has come and the leaving
 * animation has played.
 */
import { clock, timer } from "../../../../engine";
import { type RoadArea, UI_VQTeamSelectLineView } from "../../../res/ui/VQTeamHall";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  VQMonsterGroupTbl,
  VQMonsterTbl,
  VQTeamTreasureMonTbl,
  VQTeamTreasureSetTbl,
} from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { PetCatalogue } from "../VQPet/PetCatalogue";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";

/** Two presses within this time are one. */
const ENTER_PAUSE_MS = 500;
const LEFT = 0;
const NONE = -1;

type Args = [wave: number, leftPicture: string, rightPicture: string];

/**
 * The ending is cut and put back, so "view-bamboo" and "view-bamboo.png" both give
 * view-bamboo.png.
 */
const urlOf = (picture: string) => `dynamic/ui/VQTeam/${picture.replace(/\.png$/, "")}.png`;

/** The fork between two waves: the leader chooses a side, the others recommend one. */
export class VQTeamSelectLineView extends FUIBase<UI_VQTeamSelectLineView> {
  static override ui = UI_VQTeamSelectLineView;
  override closesOnMask = false;

  /** From 1. */
  wave = 0;
  /** 0 left, 1 right; -1 none yet. */
  select = NONE;
  /** In ms, on the player's own clock. */
  lastTime = -Infinity;
  /** Told the leader where he would go. */
  private hasSaid = false;
  _currLine = 0;

  override onAwake(): void {
    const { ui } = this;
    this.areas.forEach((area, side) => area.onClick(this, () => this.setSelectState(side)));
    ui.m_btn_enter.onClick(this, this.onEnter);
  }

  override onEnable([wave, left, right]: Args): void {
    const { ui } = this;
    this.wave = wave;
    this.select = NONE;
    ui.m_left.m_picture.url = urlOf(left);
    ui.m_right.m_picture.url = urlOf(right);
    const kinds = kindsBehind(wave);
    for (const [side, area] of this.areas.entries()) {
      area.m_foes.set({ title: `多是${kinds[side]}`, visible: kinds[side] !== "" });
      area.m_ani_leave.stop(false);
      // setSelectState may have left a side at 0.5, which must not carry over to the next fork.
      area.set({ scale: 1, alpha: 1 });
      area.m_selected.selectedIndex = 0;
    }
    E.ins
      .on(EventName.VQ_TEAM_FIGHT_ROUTE_UPDATE, this, this.onRouteUpdate)
      .on(EventName.VQ_TEAM_SELECT_START_TIME_UPDATE, this, this.updateTime)
      .on(EventName.VQ_TEAM_RECOMMEND_INFO_UPDATE, this, this.showRecommendations);
    ui.m_ani_in.play();
    const leads = VQTeamCtrl.data.isLeader();
    ui.m_prompt.text = leads ? "点击对应区域进行选择" : "等待队长选择路线";
    // This page is also what onEnter reads to tell the leader from the others.
    ui.m_c_choose.selectedIndex = Number(leads);
    this.hasSaid = false;
    ui.m_btn_enter.set({ enabled: true, grayed: false });
    timer.loop(1000, this, this.updateTime);
    this.updateTime();
    this.showRecommendations();
  }

  updateTime(): void {
    const { selectStartTime } = VQTeamCtrl.data;
    const end = selectStartTime + VQTeamTreasureSetTbl.getCfg(1)!.choose_time;
    // With the start at 100, 10 s to choose and the server at 103.4, 6 is shown; just past 110 it
    // falls to -1 and the page goes back to 0.
    const left = Math.floor(end - ServerTime.serverTime);
    const isOn = selectStartTime > 0 && left >= 0;
    this.ui.m_c_time.selectedIndex = Number(isOn);
    if (isOn) this.ui.m_time.text = `${left}s 后将会随机进入一个区域`;
  }

  setSelectState(state: number): void {
    if (state === this.select) return;
    this.select = state;
    this.areas.forEach((area, side) => {
      area.m_selected.selectedIndex = Number(side === state);
      area.alpha = side === state ? 1 : 0.5;
    });
  }

  onEnter(): void {
    const now = clock.now;
    // The first press passes because lastTime starts at -Infinity. A dropped press does not move
    // lastTime: after one at 1000, 1400 is ignored and 1500 counts.
    if (now - this.lastTime < ENTER_PAUSE_MS) return;
    this.lastTime = now;
    if (this.hasSaid) return void FloatEffect.upItems("说过了，等队长拿主意");
    if (this.select === NONE) return void FloatEffect.upItems("先点一边");
    if (this.ui.m_c_choose.selectedIndex === 1)
      return VQTeamCtrl.rTeamSelectRoute(this.wave, this.select);
    VQTeamCtrl.rTeamRecommendSelectRoute(this.wave, this.select);
    // Grayed but still enabled, so that another press reaches the answer above that he has spoken.
    this.ui.m_btn_enter.grayed = this.hasSaid = true;
  }

  onRouteUpdate(leftOrRight: number): void {
    // Waves count from 1, the list from 0. As long as this wave has no entry, the event is passed
    // over.
    const chosen = VQTeamCtrl.data.fightLine.at(this.wave - 1);
    if (!chosen) return;
    this._currLine = chosen[0];
    this.ui.m_btn_enter.set({ enabled: false, grayed: true });
    const side = leftOrRight === LEFT ? 0 : 1;
    this.setSelectState(side);
    this.areas[side].m_ani_leave.play(() => this.onLineSelected());
  }

  /** The fight flow has heard of the choice too, and goes on. */
  onLineSelected(): void {
    this.close();
  }

  private get areas(): [left: RoadArea, right: RoadArea] {
    return [this.ui.m_left, this.ui.m_right];
  }

  private showRecommendations(): void {
    const { data } = VQTeamCtrl;
    const sides = data.recommendInfo.get(this.wave) ?? [[], []];
    this.areas.forEach((area, side) => {
      const places = [
        [area.m_head0, area.m_name0],
        [area.m_head1, area.m_name1],
      ] as const;
      places.forEach(([head, name], at) => {
        // A side with fewer recommendations gives undefined here. At most that matches an empty
        // seat, which is undefined too, so the head stays hidden.
        const user = data
          .getRoom()
          ?.teamMembers.find((member) => member?.username === sides[side][at]);
        head.visible = name.visible = user !== undefined;
        if (!user) return;
        head.setOtherHead(user.headIcon, 0, 0, 0, user.sex);
        name.text = `${user.nickname}推荐`;
      });
    });
  }
}

/** What most monsters of that wave are, on the left and on the right road: a kind beats another one. */
function kindsBehind(wave: number): string[] {
  const row = VQTeamTreasureMonTbl.getCfg(VQTeamCtrl.getCurrTeamCfg()?.monster_room_id ?? 0);
  return [row?.monster_group, row?.monster_group2].map((groups) => {
    const foes = VQMonsterGroupTbl.getCfg(groups?.[wave - 1] ?? 0)?.monster ?? [];
    // Monsters without a row or a kind come out as 0 and must not win the count.
    const kinds = foes.map((foe) => VQMonsterTbl.getCfg(foe)?.monsterType ?? 0).filter(Boolean);
    const countOf = (kind: number) => kinds.filter((one) => one === kind).length;
    // Kinds [2, 5, 5] sort to [5, 5, 2] and give 5. The sort is stable, so on a tie the kind
    // listed first wins; with no monsters it is 0.
    const [most = 0] = kinds.toSorted((a, b) => countOf(b) - countOf(a));
    return PetCatalogue.getPetTypeCN2(most);
  });
}
