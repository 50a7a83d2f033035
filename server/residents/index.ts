import { Chance } from "../../engine/core";
import type { GameServer } from "../GameServer";
import { allGuilds, foundGuild, type Guild, joinGuild } from "../guilds";
import type { Player } from "../Player";
import { RESIDENT_COUNT } from "../Population";
import { grow } from "./grow";
import { drawNames } from "./names";

const LEVELS = { lowest: 3, highest: 90 };
/** Above 1, the levels crowd at the low end, where real players spend their first weeks. */
const CROWDING = 1.5;
/** Those of a range of levels join until it has `size`, which leaves room for real players. */
const GUILDS = [
  { name: "提灯夜行", level: 3, size: 12, from: 24, to: 45 },
  { name: "长明十三盏", level: 11, size: 26, from: 62, to: 90 },
  { name: "有借有还", level: 7, size: 20, from: 42, to: 75 },
  { name: "汤勺另算", level: 4, size: 16, from: 20, to: 55 },
  { name: "小黄后援会", level: 2, size: 12, from: 12, to: 30 },
  { name: "井口歇脚处", level: 1, size: 7, from: 12, to: 22 },
];
const JOINING_CHANCE = 0.9;

/** Who the residents are. It comes ahead of every feature that gives them more. */
export function residents(server: GameServer): void {
  const names = drawNames(new Chance().seed(server.settings.seed), RESIDENT_COUNT);

  server.onResident("record", (resident) => {
    const at = server.residents.indexOf(resident);
    const share = (at / (RESIDENT_COUNT - 1)) ** CROWDING;
    grow(resident, names[at], Math.round(LEVELS.lowest + share * (LEVELS.highest - LEVELS.lowest)));
  });

  // The strongest of each range founds its guild, once all have their levels.
  server.onResident("guilds", (resident) => {
    if (resident !== server.residents[0]) return;
    let free = server.residents.toReversed();
    for (const { name, level, size, from, to } of GUILDS) {
      const fits = ({ data, chance }: Player) =>
        data.shipGrade >= from && data.shipGrade <= to && chance.random() < JOINING_CHANCE;
      const fitting = free.filter(fits);
      const [leader, ...others] = spread(fitting, size);
      const guild = foundGuild(leader, name, level);
      for (const member of others) joinGuild(member, guild);
      free = free.filter((one) => one !== leader && !others.includes(one));
    }
  });
}

/** The guild into which the development route and the tests put a player. */
export function sampleGuild(server: GameServer): Guild {
  return allGuilds(server)[0];
}

/** At most `count` of the list, at even distances from its first. */
function spread<T>(list: T[], count: number): T[] {
  if (list.length <= count) return list;
  return Array.from({ length: count }, (_, at) => list[Math.floor((at * list.length) / count)]);
}
