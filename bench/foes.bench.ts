/** Whether each foe falls to a player who has the power that the page before the fight asks for. */
import { IDAllocator } from "../client/src/module/combat/logic";
import {
  makeMonstersInitParamsFromGroup,
  makePlayerInitParams,
} from "../client/src/module/combat/world";
import {
  VQBossTowerTbl,
  VQBossWantedTbl,
  VQDailyLevelTbl,
  VQGuildBossSettingTbl,
  VQMainLevelTbl,
  VQMainTowerTbl,
  VQMuteTowerTbl,
  VQTeamChapterTbl,
} from "../client/src/tbl";
import { createGameServer } from "../server";
import {
  againstBoss,
  againstGroup,
  againstLevel,
  computeFight,
  type Lineup,
} from "../server/features/fights";
import type { Player } from "../server/Player";
import { report } from "./report";

/** So many players of about that power try, each with pets of his own, and so many are to win. */
const [TRIED, WINNING] = [6, 4];
/** Its levels have ids of their own thousand. */
const GUILD_TRIAL = 68;

interface Foe {
  name: string;
  power: number;
  against(player: Player): Lineup;
}

const { residents } = createGameServer({ idleResidents: true });
const byPower = residents.toSorted((a, b) => a.data.combatPower - b.data.combatPower);

function isBeaten({ power, against }: Foe): boolean {
  const at = byPower.findIndex(({ data }) => data.combatPower >= power);
  const able = at < 0 ? [] : byPower.slice(at, at + TRIED);
  let wins = 0;
  // Whom too few residents are strong enough for is not tried.
  return (
    able.length < TRIED ||
    able.some((one, seed) => {
      wins += Number(computeFight(against(one), seed).isWin);
      return wins >= WINNING;
    })
  );
}

const rounds = (roundMax: number | undefined): Pick<Lineup, "rules"> => ({
  rules: (combat) => void Object.assign(combat, roundMax && { roundMax }),
});

/** Three go in one after another: both mates are like him. */
function inChapter({ data }: Player, group: number): Lineup {
  const ids = new IDAllocator();
  const red = makeMonstersInitParamsFromGroup(ids, group);
  const blue = Array.from({ length: 3 }, () => makePlayerInitParams(ids, data));
  return { red, blue, ...rounds(VQGuildBossSettingTbl.getCfg(1)?.guildbossround) };
}

const listed = [...VQBossWantedTbl.getAllCfg(), ...VQBossTowerTbl.getAllCfg()];
const levelsOfLists = new Set(listed.map(({ mainLevelId }) => mainLevelId));
const isMetByTwo = (level: number) => Math.floor(level / 1000) === GUILD_TRIAL;
const levels = [
  ...VQMainLevelTbl.getAllCfg().filter(({ id }) => !levelsOfLists.has(id) && !isMetByTwo(id)),
  ...VQMainTowerTbl.getAllCfg(),
];

const sheets: Record<string, Foe[]> = {
  levels: levels.map((row) => ({
    name: row.name,
    power: row.needFight,
    against: (player) => againstLevel(player, row),
  })),
  "listed bosses": listed.map(({ name, power, mainLevelId }) => ({
    name,
    power,
    against: (player) => againstBoss(player, mainLevelId),
  })),
  "daily levels": VQDailyLevelTbl.getAllCfg().map(({ title: name, power, monsterGroup }) => ({
    name,
    power,
    against: (player) => againstGroup(player, monsterGroup),
  })),
  "floors of the silent towers": VQMuteTowerTbl.getAllCfg().map((row) => ({
    name: `${row.tower_id}-${row.story}`,
    power: row.needPower,
    against: (player) => ({
      ...againstGroup(player, row.monsterGroup),
      ...rounds(row.BattleRound),
    }),
  })),
  "team chapters": VQTeamChapterTbl.getAllCfg().map(({ name, power, monsterPool: [group] }) => ({
    name,
    power,
    against: (player) => inChapter(player, group),
  })),
};

for (const [sheet, foes] of Object.entries(sheets)) {
  const walls = foes.filter((foe) => !isBeaten(foe));
  report(`${sheet} that stop whoever has their power, of ${foes.length}`, walls.length, "", 0);
  for (const { name, power } of walls) console.log(`    ${name} ${power}`);
}
process.exit();
