import { UI_VQTeamFightMapView } from "../../../res/ui/VQTeamFight";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQTeamTreasureMonTbl } from "../../tbl";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { showRoads } from "./showRoads";

/** The whole map of the run: who waits on each road, and what has been met at its forks. */
export class VQTeamFightMapView extends FUIBase<UI_VQTeamFightMapView> {
  static override ui = UI_VQTeamFightMapView;
  override beginsAnew = true;

  /** The run goes on behind it. */
  protected override readonly follows = [
    EventName.VQ_TEAM_FIGHT_END,
    EventName.VQ_TEAM_FIGHT_ROUTE_UPDATE,
  ];

  /** `passCount` comes with a tap on the box of events, of which the last is told. */
  override onEnable(passCount = 0): void {
    const { ui } = this;
    const cfg = VQTeamCtrl.getCurrTeamCfg();
    const row = VQTeamTreasureMonTbl.getCfg(cfg?.monster_room_id ?? 0);
    ui.m_ribbon.title = cfg?.name ?? "灵境";
    const [, , news = ""] = row?.route_event?.[passCount - 1] ?? [];
    ui.m_news.text = news || "每条岔路口都有点什么在等着";
    if (!cfg || !row) return;
    const { fightComp, fightLine } = VQTeamCtrl.data;
    const wave = (fightComp?._currWave ?? 1) - 1;
    const left = row.route_number - wave;
    ui.m_title.text = left > 0 ? `过了${wave}波，还有${left}波` : "走到头了";
    const isChosen = fightLine.at(wave) !== undefined;
    const line = fightComp?._currLine ?? 1;
    const roads = ui.m_panel.m_content;
    const [, y] = showRoads(roads, { cfg, row, line, wave, isChosen, isTall: true });
    ui.m_panel.scrollPane.setPosY(y - ui.m_panel.height / 2, false);
  }
}
