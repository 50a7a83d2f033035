/*
 * Puts a team's run on the map of roads: a ready picture lies below, and over it come marks for
 * the waves, the forks and the chest at the end. roadMap turns the run's waves and forks into
 * points, and a mark's state follows from how many waves are over and which road was taken. roadTo
 * answers the latter for the marks and also for the team's own place, which is returned.
 */
import { type Point, roadMap } from "../../../../art/scenes/places/teamRoads";
import { RoadMark, type Roads } from "../../../res/ui/VQTeamFight";
import { signURL } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { VQMonsterGroupTbl, VQMonsterTbl, type VQTeamTreasureMonTbl } from "../../tbl";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import type { TeamCfg } from "../VQTeam/TeamQueries";
import { landIn } from "../VQTeamHall/showHallOf";

/**
 * These are page names of a mark's m_state, so both must change together.
 */
type MarkState = "ahead" | "here" | "done" | "aside";

export interface RoadsShown {
  cfg: TeamCfg;
  row: VQTeamTreasureMonTbl;
  /** From 1. */
  line: number;
  /** How many waves are over. */
  wave: number;
  /** The road to the next one has been chosen. */
  isChosen: boolean;
  /** From below to above, with names. */
  isTall: boolean;
}

/** Draws where the team is, and gives that point. */
export function showRoads(ui: Roads, shown: RoadsShown): Point {
  const { cfg, row, line, wave, isChosen, isTall } = shown;
  // The first cell of each entry is the wave after which the road forks.
  const forks = row.route_map.map(([after]) => Number(after));
  const map = roadMap({ waves: row.route_number, forks, isTall });
  const shape = isTall ? "tall" : "wide";
  // The name carries what shapes the map, so picture and marks fit each other: 6 waves with forks
  // after 2 and 4 end in `-6-2_4-wide`.
  const name = `roads-${landIn(cfg.fight_bg)}-${row.route_number}-${forks.join("_")}-${shape}`;
  ui.set({ width: map.width, height: map.height });
  ui.m_picture.set({ url: `dynamic/ui/team/${name}.png`, width: map.width, height: map.height });
  ui.m_marks.removeChildren(true);

  const add = ([x, y]: Point, icon: string, state: MarkState, words: string) => {
    const mark = ui.m_marks.addChild(RoadMark.create());
    mark.set({ x: x - mark.width / 2, y: y - mark.height / 2 });
    mark.m_medal.m_icon.url = icon;
    mark.m_state.selectedPage = state;
    mark.m_name.set({ title: words, visible: isTall });
  };

  /** 0 while nobody knows on which road the team meets that wave. */
  const roadTo = (at: number): number => {
    // Needs the forks in ascending order. Before the first fork there is one road, hence 1.
    const last = forks.findLast((after) => after < at);
    if (last === undefined) return 1;
    // With forks after 2 and 4 and two waves over, wave 3 gives 0 until the choice is made and
    // `line` afterwards; wave 5 gives 0 either way.
    if (last > wave || (last === wave && !isChosen)) return 0;
    return at <= wave ? VQTeamCtrl.getLineByWave(at) : line;
  };

  map.waves.forEach((places, index) => {
    const at = index + 1;
    // Equal places mean a single road: it gets one mark, with the foe of the first group.
    const hasRoads = places[0].join() !== places[1].join();
    const groups = [row.monster_group, row.monster_group2 ?? row.monster_group];
    places.slice(0, hasRoads ? 2 : 1).forEach((place, road) => {
      // Roads count from 0 here and lines from 1. An open road, 0, matches both, so neither is set
      // aside before the choice.
      const isOurs = !hasRoads || [0, road + 1].includes(roadTo(at));
      const state = !isOurs ? "aside" : at <= wave ? "done" : at === wave + 1 ? "here" : "ahead";
      const [leader = 0] = VQMonsterGroupTbl.getCfg(groups[road][index])?.monster ?? [];
      const foe = VQMonsterTbl.getCfg(leader)?.name ?? "";
      add(place, `dynamic/portrait/${foe}.png`, state, foe);
    });
  });
  map.forks.forEach((place, at) => {
    const isPast = forks[at] < wave || (forks[at] === wave && isChosen);
    add(place, signURL("signpost"), isPast ? "done" : "ahead", "岔路");
  });
  add(map.end, signURL("chest"), "ahead", "翻牌");

  const here = placeOfTeam();
  ui.m_team.set({ x: here[0] - ui.m_team.width / 2, y: here[1] - ui.m_team.height - 20 });
  const { headIcon, sex } = DC.selfVo;
  ui.m_team.visible = !isTall || wave > 0;
  ui.m_head.setOtherHead(headIcon, 0, 0, 0, sex);
  return here;

  function placeOfTeam(): Point {
    // Without a fork at this wave indexOf gives -1, and at(-1) is the last fork: `fork` counts
    // only together with the includes test.
    const fork = map.forks.at(forks.indexOf(wave));
    if (wave === 0) return map.start;
    if (forks.includes(wave) && fork) return fork;
    return map.waves[Math.min(wave, row.route_number) - 1][Math.max(0, roadTo(wave) - 1)];
  }
}
