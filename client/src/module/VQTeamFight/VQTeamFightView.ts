/*
 * Keeps the screen over a run in step with the team's progress: the strip of roads, the grade, the
 * box of events and the members' heads. The run's component calls `showRun` whenever its state
 * changes, and the view reads the current wave and line from there. `_wave` remembers what was
 * last drawn, so a new wave redraws the grade as well, while other calls refresh just the map, box
 * and heads. An update of the room touches the heads alone.
 */
import { UI_VQTeamFightView } from "../../../res/ui/VQTeamFight";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQTeamTreasureMonTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { SIDE_LINE } from "../VQTeam/rules";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamData } from "../VQTeam/VQTeamData";
import { memberHp } from "./memberHp";
import { showRoads } from "./showRoads";
import { showTeamHead } from "./showTeamHead";

const OPENED_HERE = [UINameConst.VQTeamFightMapView, UINameConst.VQTipsPlayerInfoView];

/** Over the world during a run: where the team is, what it can still reach, how its members are. */
export class VQTeamFightView extends FUIBase<UI_VQTeamFightView> {
  static override ui = UI_VQTeamFightView;
  /** The main screen's controls: the world is no view. */
  override blockOther = true;
  override showsWorld = true;

  /** How many waves are over; -1 before it has been drawn. */
  _wave = -1;
  /** From 1. */
  _line = 1;

  private get row(): VQTeamTreasureMonTbl | undefined {
    return VQTeamTreasureMonTbl.getCfg(VQTeamCtrl.getCurrTeamCfg()?.monster_room_id ?? 0);
  }

  private get heads() {
    const { m_head0, m_head1, m_head2 } = this.ui;
    return [m_head0, m_head1, m_head2];
  }

  override onAwake(): void {
    const { ui } = this;
    // Opened without a count, the map tells its general line; the box passes one, and so gets the
    // news of the last event.
    ui.m_window.setClick(() => FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamFightMapView));
    ui.m_box.onClick(this, this.onBoxClick);
    this.heads.forEach((head, seat) =>
      head.onClick(this, () => {
        // Looked up at the tap, not when the handler is set, so it names whoever holds the seat by
        // then.
        const user = VQTeamCtrl.data.getRoom()?.teamMembers.at(seat);
        if (user) this._showOtherPlayerInfo(user.username);
      }),
    );
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_TEAM_ROOM_INFO_UPDATE, this, this.refreshHeads);
    // No wave count matches -1, so the call below draws the grade anew each time the view opens.
    this._wave = -1;
    this.showRun(false);
  }

  /** What he looked at as the last fight began would else come up again after the run. */
  override onDisable(): void {
    for (const { uiName } of OPENED_HERE) FGUIManager.ins.closePanel(uiName);
  }

  /** The fight goes on. */
  protected override redraw(): void {}

  /** `isWaiting`: the mates are not here yet. */
  showRun(isWaiting: boolean): void {
    const { fightComp } = VQTeamCtrl.data;
    // The component counts the wave that is being played or awaited, from 1; one less is the
    // number that are over.
    const wave = (fightComp?._currWave ?? 1) - 1;
    const hasGone = wave !== this._wave;
    this._wave = wave;
    this._line = fightComp?._currLine ?? 1;
    this.ui.m_waiting.visible = isWaiting;
    // The grade's animation plays from `initMap`, so it must not run on each update of the same
    // wave.
    if (hasGone) this.initMap();
    else this.refreshMap();
    this.refreshBox();
    this.refreshHeads();
  }

  initMap(): void {
    const { ui, row, _wave: wave } = this;
    const cfg = VQTeamCtrl.getCurrTeamCfg();
    ui.m_rating.visible = cfg?.type !== SIDE_LINE;
    if (row && cfg?.type !== SIDE_LINE) {
      ui.m_hint.text = wave < row.route_number ? `第${wave + 1}波怪后可提升评级` : "";
      // Before the first wave is won the grade is -1, which finds no name and falls back to the
      // words for an ungraded team.
      const grade = wave > 0 ? VQTeamCtrl.getScoreIndex(wave, row.minScore) : -1;
      ui.m_grade.title = VQTeamData.scoreName[grade] ?? "未评级";
      if (grade >= 0) ui.m_ani_grade.play();
    }
    this.refreshMap();
  }

  refreshMap(): void {
    const { ui, row, _wave: wave, _line: line } = this;
    const cfg = VQTeamCtrl.getCurrTeamCfg();
    if (!cfg || !row) return;
    const isFork = row.route_map.some(([after]) => Number(after) === wave);
    // The entry at index `wave` belongs to the wave to come: after 3 waves, index 3 holds the road
    // to the fourth.
    const isChosen = isFork && VQTeamCtrl.data.fightLine.at(wave) !== undefined;
    const [x] = showRoads(ui.m_map, { cfg, row, line, wave, isChosen, isTall: false });
    this.mapLookAt(x);
  }

  mapLookAt(x: number): void {
    const { m_map, m_window } = this.ui;
    // Puts `x` in the middle of the window without baring either edge of the map. With a window of
    // 600 and a map of 2000, x = 1000 gives -700, x = 100 gives 0 and x = 1900 stops at -1400. A
    // map narrower than the window stays at 0.
    m_map.x = Math.min(0, Math.max(m_window.width - m_map.width, m_window.width / 2 - x));
  }

  refreshBox(): void {
    const { m_box, m_ani_box } = this.ui;
    // Events met so far against the forks on the whole way, such as 2/5; a run without forks hides
    // the box.
    const passCount = VQTeamCtrl.data.fightSpecialEvts.size;
    const len = this.row?.route_map.length ?? 0;
    m_box.visible = len > 0;
    m_box.title = `${passCount}/${len}`;
    if (passCount > 0) m_ani_box.play(null, Infinity);
  }

  onBoxClick(): void {
    const passCount = VQTeamCtrl.data.fightSpecialEvts.size;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamFightMapView, { args: passCount });
  }

  getHp(heroIdx: number, addHp = 0): number {
    return memberHp(heroIdx, this._wave, addHp);
  }

  _showOtherPlayerInfo(username: string): void {
    SoundUtils.ins.playClick();
    if (username === DC.selfVo.username) return void FloatEffect.upItems("这是自己哦");
    OtherPlayerMgr.ins.getOtherInfo(username);
  }

  /** What has waited at the last fork did them good: the records tell of it only after the next wave. */
  private get relief(): number {
    const { row, _wave: wave } = this;
    // Where no road forks after this wave the index is -1, which finds no event and adds nothing.
    const fork = row?.route_map.findIndex(([after]) => Number(after) === wave) ?? -1;
    const isChosen = VQTeamCtrl.data.fightLine.at(wave) !== undefined;
    return isChosen ? (row?.route_event?.[fork]?.[0] ?? 0) : 0;
  }

  private refreshHeads(): void {
    const { relief } = this;
    this.heads.forEach((head, seat) => showTeamHead(head, seat, this.getHp(seat, relief)));
  }
}
