import { eUnionJob } from "../../client/message/enums";
import { Chance } from "../../engine/core";
import type { GameServer } from "../GameServer";
import { allGuilds, appoint, foundGuild, type Guild, joinGuild } from "../guilds";
import type { Player } from "../Player";
import { RESIDENT_COUNT } from "../Population";
import { settleIn } from "./grow";
import { followLife, followLives } from "./growth";
import { standingOf } from "./life";
import { drawNames } from "./names";

/** Those of a range of levels join until it has `size`, which leaves room for real players. */
const GUILDS = [
  {
    name: "提灯夜行",
    charter: {
      level: 3,
      logo: 10_007,
      declaration: "天黑了才出门，灯我们自己带。迟到的请自觉走在最后面，顺便关门。",
      notice: "今晚集合老地方。忘了老地方在哪的，跟着石敢走，他也不知道，但人多。",
      needReview: false,
    },
    ...{ size: 12, from: 24, to: 45 },
  },
  {
    name: "长明十三盏",
    charter: {
      level: 11,
      logo: 50_003,
      declaration: "十三盏灯，一盏都不许灭。想来的先把自己练结实。",
      notice: "灯油涨价了，大家省着点亮。但是别省着点打。",
      combatLimit: 1_000_000,
      needReview: true,
    },
    ...{ size: 26, from: 62, to: 90 },
  },
  {
    name: "有借有还",
    charter: {
      level: 7,
      logo: 30_005,
      declaration: "从墓里借的，看完都送回去。借条贴满了三面墙。",
      notice: "借了铲子的那位，铲子说它想家了。",
      combatLimit: 400_000,
      needReview: true,
    },
    ...{ size: 20, from: 42, to: 75 },
  },
  {
    name: "汤勺另算",
    charter: {
      level: 4,
      logo: 20_002,
      declaration: "入团管汤，勺子自备。打架不行的可以来洗碗。",
      notice: "老秦今天炖萝卜。昨天也是萝卜，明天看萝卜的意思。",
      needReview: true,
    },
    ...{ size: 16, from: 20, to: 55 },
  },
  {
    name: "小黄后援会",
    charter: {
      level: 2,
      logo: 70_004,
      declaration: "喜欢狗就行。不喜欢也行，狗会努力的。",
      notice: "本周主题：谁又偷偷喂了第二顿。",
    },
    ...{ size: 12, from: 12, to: 30 },
  },
  {
    name: "井口歇脚处",
    charter: {
      level: 1,
      logo: 40_006,
      declaration: "走累了就坐会儿，坐够了就一起下去看看。",
      notice: "板凳不够，先来的坐，后来的靠着先来的。",
    },
    ...{ size: 7, from: 12, to: 22 },
  },
];
/** The strongest after the leader help him. */
const OFFICES = { deputies: 2, elders: 4 };
const JOINING_CHANCE = 0.9;

/** Who the residents are. It comes ahead of every feature that gives them more. */
export function residents(server: GameServer): void {
  const names = drawNames(new Chance().seed(server.settings.seed), RESIDENT_COUNT);

  server.onResident("record", (resident) => {
    settleIn(resident, names[server.residents.indexOf(resident)], standingOf(resident));
    followLife(resident);
  });
  server.onGathered(() => followLives(server));
  // They are made when somebody first needs them.
  server.onSecond(() => server.hasResidents && followLives(server));

  // The strongest of each range founds its guild, once all have their levels.
  server.onResident("guilds", (resident) => {
    if (resident !== server.residents[0]) return;
    let free = server.residents.toReversed();
    for (const { name, charter, size, from, to } of GUILDS) {
      const fits = ({ data, chance }: Player) =>
        data.shipGrade >= from && data.shipGrade <= to && chance.random() < JOINING_CHANCE;
      const fitting = free.filter(fits);
      const [leader, ...others] = spread(fitting, size);
      const guild = foundGuild(leader, name, charter);
      others.forEach((member, at) => {
        joinGuild(member, guild);
        const { deputies, elders } = OFFICES;
        if (at < deputies) appoint(guild, member, eUnionJob.VPresident);
        else if (at < deputies + elders) appoint(guild, member, eUnionJob.elder);
      });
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
