/*
 * Checks on a test server that jobs standing idle light their red dots, and that beginning each
 * job puts its dot out. JOBS ties the name of a dot to the commands that begin its job. The test
 * prepares a player, lets eight hours pass, expects every dot in JOBS to count, then runs the jobs
 * one after another and expects none. The jobs share that one player, and those that need a
 * partner, pet, ruin or event look it up in the client's live data when they run.
 */
import { expect, test } from "vitest";
import { cavesOf } from "../../../../server/features/sideModes/earthCracks";
import { foundGuild } from "../../../../server/guilds";
import { openEarnedFunctions } from "../../../../server/players";
import { play } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock } from "../../../../testing/server";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import { DogEventEm, eUnionWonderType, GuildMineNeed } from "../../../message/enums";
import type { unionMine } from "../../../message/vq/unionWorks";
import { DC } from "../../manager/DataCenter";
import { VQGuildMineTbl } from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { VQDogHouseCtrl } from "../VQDogHouse/VQDogHouseCtrl";
import { waitsForPets } from "../VQGuildMine/calls";
import { countMeeting, requirementsOf } from "../VQGuildMine/rules/needs";
import { VQGuildRuinHuntMgr } from "../VQGuildRuinHunt/VQGuildRuinHuntMgr";
import { VQPartnerDispatchData } from "../VQPartnerDispatch/VQPartnerDispatchData";
import { PetMgr } from "../VQPet/PetMgr";
import { VQReddotConst as red } from "./VQReddotConst";
import { VQReddotManager } from "./VQReddotManager";

const LAND = 1;
/** `VQDifengEvent.id` of that land's first one. */
const SPRING = 4;

/**
 * Read anew at each call, so a loop over the sites sees what the last reply changed.
 */
const sites = () => Object.values(DC.unionMineDataIns.unionMineList);

/** One free pet for each thing that the site asks for, and others until there are enough. */
function teamFor(site: unionMine): number[] {
  // A pet that is away at one site can't be sent to another, so the pets of all sites are taken
  // out first.
  const away = sites().flatMap(({ petList }) => petList.map(({ id }) => id));
  const free = PetMgr.getAllPets().filter(({ id, lv }) => !away.includes(id) && lv >= site.petlv);
  // The pet level is left out here because the filter above has already applied it to every free
  // pet.
  const wanted = requirementsOf(site).filter(([kind]) => kind !== GuildMineNeed.PetLevel);
  const fitting = wanted.flatMap((need) => free.find((pet) => countMeeting(need, [pet])) ?? []);
  // A set keeps the order of first entry, so the fitting pets stay in front and a pet that meets
  // two needs takes one place. With 5, 5, 8 fitting and 5, 6, 7, 8 free the order is 5, 8, 6, 7,
  // and a site for three gets 5, 8, 6.
  const team = new Set([...fitting, ...free].map(({ id }) => id));
  return [...team].slice(0, VQGuildMineTbl.getCfg(site.id)!.petnum);
}

/** What runs by the clock once the player has begun it, or fills up until he comes, and how it begins anew. */
const JOBS: Record<string, () => Promise<unknown>> = {
  async [red.partnerDispatch]() {
    const { getUnlockAndNotDispatchedPartnerArr: atHome } = VQPartnerDispatchData;
    for (const { cfg } of atHome()) {
      // Looked up again for each partner, since the errand just given out may no longer be free.
      const errand = VQPartnerDispatchData.onBoard.find(({ canDispatch }) => canDispatch);
      await ask(Cmd.explorationTask1, [1, errand!.one.id], [toJson([cfg.id])]);
    }
  },
  async [red.guildMine]() {
    await ask(Cmd.unionMineOpen);
    // The loop ends when no site waits for pets. The check of the refusal inside it also stops the
    // test at a refused team, which would otherwise leave the same site waiting and be sent again.
    for (let site = sites().find(waitsForPets); site; site = sites().find(waitsForPets))
      expect((await ask(Cmd.unionMineSet, [], [site.guid, toJson(teamFor(site))])).refusal).toBe(0);
  },
  async [red.guildRuinHuntPerson]() {
    for (const { guid } of VQGuildRuinHuntMgr.ins.ownRuins)
      await ask(Cmd.unionSLGDispatch, [], [guid]);
  },
  [red.guildWonderSkill]: () => ask(Cmd.unionWonderBuild, [eUnionWonderType.jiaoban]),
  [red.slotExploreUp]: () => ask(Cmd.treasurepot_1, [DC.selfVo.vq_treasurepot.curId]),
  [red.bigWorldSmallMapChest]: () => ask(Cmd.waEvent, [SPRING, 0]),
  [red.dogBox]: () => ask(Cmd.piBox),
  async [red.dogHome]() {
    await ask(Cmd.piHomeActive, [1]);
    const { Find, Furniture, Present, Stroke } = DogEventEm;
    // The event is looked for after the first command has been answered, and its id goes into the
    // second.
    const event = VQDogHouseCtrl.ins.dataMgr.eventOf([Find, Furniture, Present, Stroke]);
    await ask(Cmd.piHomeActive, [2, event!]);
  },
};

test("whatever could run by the clock and stands idle calls until it is begun", async () => {
  const { server } = await startOnMainScreen({
    settings: { idleResidents: true },
    ...{ cLv: 18, shipGrade: 40, chapter: 22 },
    prepare(player, server) {
      // The clock moves before the functions are opened, because they are opened by the server's
      // time.
      server.moveClock(12 * SECONDS_PER_DAY);
      foundGuild(player, "点灯人");
      openEarnedFunctions(player, server.now);
      cavesOf(player)[LAND].event[SPRING] = [0, 0];
    },
  });
  const calling = () =>
    Object.keys(JOBS).filter((leaf) => VQReddotManager.ins.getReddotCount(leaf) > 0);
  await moveClock(server, 8 * SECONDS_PER_HOUR);
  await play(11_000); // until the client looks at the clock again
  // Both lists have the order of JOBS, so a failure shows by name which dots stayed dark.
  expect(calling()).toEqual(Object.keys(JOBS));
  for (const begin of Object.values(JOBS)) await begin();
  await play(500);
  expect(calling()).toEqual([]);
});
