/** A player who has come to the end of everything: the last level, star, layer and chapter. */
import { ExploreType } from "../client/message/enums";
import { CollectionTalent } from "../client/message/game/CollectionMsg";
import { FairyFetter, FairyFetterEffect, FairyTower } from "../client/message/game/FairyMsg";
import { GuildMasterLevel } from "../client/message/game/GuildMasterMsg";
import { LingBaoItem, LingBaoPos, LingBaoSlotData } from "../client/message/game/LingBaoMsg";
import { OneArtifactData } from "../client/message/game/OneArtifactData";
import { VQ_EquipPos } from "../client/message/vq/VQAntiqueMsg";
import { VQ_ExploreData } from "../client/message/vq/VQExploreChapterGS2C";
import { HorcruxPlateData, VQ_oneHorcruxData } from "../client/message/vq/VQHorcruxMsg";
import { OneFLData } from "../client/message/vq/VQPartnerMsg";
import { PARTS } from "../client/src/module/VQCultivation/rules";
import { scoreFor } from "../client/src/module/VQGuildWonder/rules/wonders";
import { wonderKinds } from "../client/src/module/VQGuildWonder/rules/places";
import { firstEventOf } from "../client/src/module/VQLevel/rules";
import { SLOT_KINDS, slotGrades, slotsOf } from "../client/src/module/VQMagicWeapon/rules/slots";
import { ScoreKind } from "../client/src/module/VQSeason/rules";
import { BOOK_TYPES } from "../client/src/module/VQYaoMingLu/VQYaoMimgLuData";
import {
  PetTowerTbl,
  VQAntiqueLibraryTbl,
  VQAntiqueLvTbl,
  VQAntiqueTbl,
  VQArtifactLvTbl,
  VQArtifactSkillLvTbl,
  VQArtifactTbl,
  VQCollectibleLibraryTbl,
  VQCollectibleTalentTbl,
  VQEquipRefineTbl,
  VQExploreChapterTbl,
  VQFairyFettetsTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipStarTbl,
  VQGuildGiftLvTbl,
  VQGuildMasterTbl,
  VQGuildWonderTbl,
  VQHQ2FireTbl,
  VQHQ2LevelTbl,
  VQHQ2StoneLevelTbl,
  VQHQ2Tbl,
  VQIdleRewardLvTbl,
  VQLanxujueTbl,
  VQLingBaoLibraryTbl,
  VQLingBaoLvTbl,
  VQLingBaoPosTbl,
  VQLingBaoStarLvTbl,
  VQLingBaoTbl,
  VQLoongTbl,
  VQMainLevelTbl,
  VQMainTowerTbl,
  VQMuteTowerTbl,
  VQMythicalAnimalsAwakeTbl,
  VQMythicalAnimalsTbl,
  VQPartnerInteractFurnitureLTbl,
  VQPartnerInteractIntimacyTbl,
  VQPartnerTurntableAddTbl,
  VQPetTbl,
  VQPlayerLevelTbl,
  VQRoleCultivationLevelTbl,
  VQRoleGradeTbl,
  VQTreasurepotTbl,
} from "../client/src/tbl";
import { setUpPlayer } from "../server/features/development";
import { beastOf } from "../server/features/beast/state";
import { fairiesOf } from "../server/features/fairyBook/state";
import { circleOf } from "../server/features/friends/ties";
import { wondersOf } from "../server/features/guildWonders/state";
import { runOf as petTowerOf } from "../server/features/petTower/run";
import { type Guild, guildOf } from "../server/guilds";
import type { Player } from "../server/Player";
import { refreshPower } from "../server/players";
import { mainTowersOf } from "../server/players/towers";

/** More than any last level asks for. */
const PLENTY = 9_999_999;
/**
 * Shared by the guild's own data and both guildMine records, which raiseGuild sets to this one
 * level so that they agree. It is a fixed number, not read from a table, so it does not follow
 * when a table grows.
 */
const GUILD_LEVEL = 20;

/**
 * The leading 0 covers a table or filter that gives no rows: most([]) is 0, where a bare
 * Math.max() would be -Infinity. most([3, 7]) is 7.
 */
const most = (levels: readonly number[]): number => Math.max(0, ...levels);

/** Of one who is in a guild and has been online. He sees it at his next login. */
export function growToTheTop(player: Player): void {
  // The setup comes before the raises, which write over single fields of the player's data. The
  // chapter chosen here matters later: walkAllRoads counts its events from the chapter that the
  // explore line stands in. It is the last row of the explore kind, since the table holds other
  // kinds too.
  const { server, account } = player;
  setUpPlayer(server, {
    account,
    shipGrade: most(VQRoleGradeTbl.getAllCfg().map(({ id }) => id)),
    cLv: VQPlayerLevelTbl.maxLevel,
    chapter: VQExploreChapterTbl.getAllCfg().findLast(
      ({ chapterType }) => chapterType === ExploreType.explore,
    )?.id,
    beastStage: most(VQMythicalAnimalsTbl.getAllCfg().map(({ stage }) => stage)),
  });
  raiseHero(player);
  raisePets(player);
  raiseWeapons(player);
  raiseLingbao(player);
  raiseTreasures(player);
  raiseLamps(player);
  raiseFriends(player);
  raiseSeason(player);
  countAllDeeds(player);
  walkAllRoads(player);
  // Checked only after the player's own data has been raised, so a throw here leaves him grown but
  // his guild untouched and his power not refreshed.
  const guild = guildOf(player);
  if (!guild) throw new Error("he is in no guild");
  raiseGuild(player, guild);
  // Stays last, when all the levels that the raises write are in place.
  refreshPower(player);
}

function raiseHero({ data }: Player): void {
  const parts = VQRoleCultivationLevelTbl.getAllCfg();
  // One level for each part, in the order of PARTS. A part without rows gets 0.
  data.shipLvArr = PARTS.map((part) =>
    most(parts.filter(({ part_type }) => part_type === part).map(({ level }) => level)),
  );
  data.keYinData.exp = PLENTY;
  for (const place of data.equipData.equipPosArr)
    place.level = most(VQEquipRefineTbl.getAllCfg().map(({ level }) => level));
  data.userGuildMasterData.guildMasterLevelList = VQGuildMasterTbl.getAllCfg().map(
    ({ id, maxlevel: level }) => GuildMasterLevel.with({ guildMasterId: id, level }),
  );
  data.vq_treasurepot.curId = most(VQTreasurepotTbl.getAllCfg().map(({ pot_lv }) => pot_lv));
  for (const line of data.idleUserData.idleList) {
    // The line's own level is among the candidates, so it is never lowered: a line at 4 whose rows
    // end at 3 stays at 4, and a line with no rows keeps what it has.
    const levels = VQIdleRewardLvTbl.getAllCfg().filter(({ type }) => type === line.idleId);
    line.level = most([line.level, ...levels.map(({ lv }) => lv)]);
  }
}

/** The finest of each breed. */
function raisePets(player: Player): void {
  // The filter gives a new array, so sorting it leaves the table's own order alone.
  const finest = VQPetTbl.getAllCfg()
    .filter(({ common }) => !common)
    .sort((a, b) => b.quality - a.quality);
  // Each place takes the next row down the sorted list, so no row is used twice. There must be at
  // least as many rows as places, or the destructuring throws. Fields of the deputy other than
  // these two stay as they were.
  player.data.deputyData.deputyPosArr.forEach(({ deputy }, at) => {
    const { id, max_level } = finest[at];
    Object.assign(deputy, { cfgId: id, lv: max_level });
  });
  // Rows of one skill write to the same key, so the last in table order wins: levels 1, 2 and 3 in
  // turn leave 3.
  for (const { skillid, level } of VQMythicalAnimalsAwakeTbl.getAllCfg())
    beastOf(player).awake[skillid] = [0, level];
}

function raiseWeapons({ data: { vq_antique: weapons } }: Player): void {
  // Takes the last row as the highest, which holds while the table is sorted by level. An empty
  // table throws.
  weapons.tujianLv = VQAntiqueLibraryTbl.getAllCfg().at(-1)!.libraryLv;
  for (const { id, max_star } of VQAntiqueTbl.getAllCfg()) {
    weapons.antiques[id] = 1;
    weapons.antiquesStar[id] = max_star;
  }
  // The row's id serves as the level here.
  const level = most(VQAntiqueLvTbl.getAllCfg().map(({ id }) => id));
  for (const kind of SLOT_KINDS) {
    const own = VQAntiqueTbl.getAllCfg().filter(({ type }) => type === kind);
    // The grades only give the number of slots. Slot 0 gets the first weapon of its kind, slot 1
    // the second and so on, so no weapon sits in two slots; a kind with fewer weapons than slots
    // would throw.
    slotGrades(kind).forEach((_, at) => {
      slotsOf(weapons, kind)[at] = VQ_EquipPos.with({ level, antiqueId: own[at].id });
    });
  }
}

function raiseLingbao({ data }: Player): void {
  // Climbs one id at a time until the next id has no row. With rows 101, 102 and 103 but no 104,
  // topStar(101) gives 103. This needs unbroken ids within one item and a gap before those of the
  // next, or the climb would run on into another item's stars.
  const topStar = (first: number): number =>
    VQLingBaoStarLvTbl.getCfg(first + 1) ? topStar(first + 1) : first;
  const owned = VQLingBaoTbl.getAllCfg().map(({ id, starLv }) =>
    LingBaoItem.with({ cfgId: id, starLvId: topStar(starLv) }),
  );
  const lv = most(VQLingBaoLvTbl.getAllCfg().map(({ level }) => level));
  // A copy to draw from: the splice below empties it, while the bag must keep the whole list.
  const free = [...owned];
  data.bagData.lingbaoArr = owned;
  data.lingbaobattleData.tujianLv = most(
    VQLingBaoLibraryTbl.getAllCfg().map(({ libraryLv }) => libraryLv),
  );
  data.lingbaobattleData.slotArr = VQLingBaoPosTbl.getAllCfg().map(({ id: pos }) =>
    LingBaoSlotData.with({ pos, lv }),
  );
  // Each place takes the first item left of its type, and the splice removes it, so two places of
  // one type get different items. A place for which nothing is left returns an empty array, which
  // flatMap drops.
  data.lingbaobattleData.lingbaoArr = VQLingBaoPosTbl.getAllCfg().flatMap(({ id: pos, type }) => {
    const at = free.findIndex(({ cfgId }) => VQLingBaoTbl.getCfg(cfgId)?.type === type);
    return at < 0 ? [] : LingBaoPos.with({ pos, lingbao: free.splice(at, 1)[0] });
  });
}

function raiseTreasures({ data }: Player): void {
  for (const { id, quality, max_star: star } of VQArtifactTbl.getAllCfg()) {
    // Levels are listed by quality, not by treasure, so treasures of one quality share the same
    // last level.
    const levels = VQArtifactLvTbl.getAllCfg().filter((row) => row.quality === quality);
    const lv = most(levels.map((row) => row.lv));
    const whole = { id, lv, star, score: 100, isAwakening: true };
    data.vq_artifact.artifactArr[id] = OneArtifactData.with(whole);
  }
  // A skill's level is the number of its unlock values: three values make level 3.
  for (const { id, unlockValue } of VQArtifactSkillLvTbl.getAllCfg())
    data.vq_artifact.skillDic[id] = unlockValue.length;
  const { libraryData } = data.collectionUserData;
  // Volumes count from 1 and the array from 0, so volume 1 goes to index 0. Later rows of a volume
  // overwrite earlier ones, which leaves the highest as long as they ascend.
  for (const { volume, libraryLv } of VQCollectibleLibraryTbl.getAllCfg())
    libraryData.libraryLv[volume - 1] = libraryLv;
  const talents = VQCollectibleTalentTbl.getAllCfg();
  // The map keeps the last level seen for each group: the pairs 1/1, 1/2 and 2/1 become level 2
  // for group 1 and level 1 for group 2. This too relies on ascending rows.
  data.collectionUserData.talentArr = [
    ...new Map(talents.map(({ talentGroup, talentLv }) => [talentGroup, talentLv])),
  ].map(([talentId, level]) => CollectionTalent.with({ talentId, level }));
  data.vq_antiqueData.loong = most(VQLoongTbl.getAllCfg().map(({ id }) => id));
}

function raiseLamps({ data: { vq_horcruxData: lamps } }: Player): void {
  for (const { id } of VQHQ2Tbl.getAllCfg())
    lamps.horcruxDic[id] = VQ_oneHorcruxData.with({ id, lv: VQHQ2LevelTbl.maxLv });
  lamps.fire.lv = most(VQHQ2FireTbl.getAllCfg().map(({ level }) => level));
  const lv = most(VQHQ2StoneLevelTbl.getAllCfg().map(({ level }) => level));
  for (const colour of [1, 2, 3]) lamps.hsfDic[colour] = HorcruxPlateData.with({ lv });
}

function raiseFriends(player: Player): void {
  const { data } = player;
  const star = most(VQFriendshipStarTbl.getAllCfg().map(({ star_level }) => star_level));
  for (const { id } of VQFriendshipLedgerTbl.getAllCfg())
    data.flData.dic[id] = OneFLData.with({ cfgId: id, lv: 10, star });
  Object.assign(data.vq_partner, {
    isOpenInteract: true,
    iLv: most(VQPartnerInteractIntimacyTbl.getAllCfg().map(({ id }) => id)),
    fLv: most(VQPartnerInteractFurnitureLTbl.getAllCfg().map(({ id }) => id)),
    ptAddId: most(VQPartnerTurntableAddTbl.getAllCfg().map(({ id }) => id)),
  });
  // Changes the tie objects in place, and only those that exist: no new friends are made.
  for (const tie of circleOf(player).ties.values())
    Object.assign(tie, { degree: PLENTY, intimacy: PLENTY });
  // Replaces the whole list with one record for each book type, holding every effect that the
  // table has for that type.
  fairiesOf(player).fetterArr = BOOK_TYPES.map((fairyBookType) =>
    FairyFetter.with({
      fairyBookType,
      soul: PLENTY,
      effectArr: VQFairyFettetsTbl.getFettersByType(fairyBookType).map(({ id }) =>
        FairyFetterEffect.with({ fetterId: id, starLv: 5 }),
      ),
    }),
  );
}

function raiseSeason({ data: { seasonData: season } }: Player): void {
  // The level is the count of rows, not a column: 12 rows give level 12.
  season.vqjLv = VQLanxujueTbl.getAllCfg().length;
  Object.assign(season.bp, { exp: PLENTY, lv: 30, rnLv: 30, raLv: 30 });
  const kinds = [ScoreKind.Gameplay, ScoreKind.Progression, ScoreKind.Collection];
  for (const score of Object.values(season.scoreDic)) {
    score.rewardId = PLENTY;
    for (const kind of kinds) {
      // Branch keys lie a hundred apart and start at 1: a kind of 1 gives key 1, a kind of 2 gives
      // 101, a kind of 3 gives 201.
      score.branchDic[(kind - 1) * 100 + 1] = PLENTY;
      score.levelDic[kind] = PLENTY;
    }
  }
}

/** Passes and goals rise with what he has done. */
function countAllDeeds({ data: { achieveData, bpData } }: Player): void {
  // Only counters already in the data are raised; an empty list stays empty.
  for (const deed of achieveData.type1Arr) deed.val = PLENTY;
  for (const pass of bpData.bpArr) pass.value = PLENTY;
}

/** The last boss is beaten, and the top of every tower reached. */
function walkAllRoads(player: Player): void {
  const { vq_exploreChapterData: progress, playerData } = player.data;
  const last = VQExploreChapterTbl.getAllCfg().at(-1)!;
  const line = progress.exploreDic[ExploreType.explore];
  // A chapter without a row counts as having no events, which puts the furthest event just before
  // its first.
  const { total = 0 } = VQExploreChapterTbl.getCfg(line.curExploreChapterId) ?? {};
  // The furthest event is the chapter's last, and the current one lies a step beyond it, so
  // nothing in the chapter is left to do. If the first event is 501 and the total 20, they are 520
  // and 521.
  line.maxExploreEventId = firstEventOf(line.curExploreChapterId) + total - 1;
  line.curExploreEventId = line.maxExploreEventId + 1;
  progress.maxBossId = firstEventOf(last.id);
  progress.exploreDic[ExploreType.boss] = VQ_ExploreData.with({
    exploreType: ExploreType.boss,
    maxExploreEventId: progress.maxBossId,
  });
  // The last level is the one whose next_id is negative. Without such a row this throws.
  const topLevel = VQMainLevelTbl.getAllCfg().find(({ next_id }) => next_id < 0)!.id;
  Object.assign(playerData, {
    mainLevelId: topLevel,
    mainLevelOverId: topLevel,
    censhu: topLevel,
  });
  // The map gives each tower's rows, and their number is its top layer: 8 rows make layer 8.
  for (const [mapid, { length: layer }] of VQMainTowerTbl.getCfgMap())
    mainTowersOf(player).set(mapid, { mapid, layer, extrareward: [] });
  const storeys = PetTowerTbl.getAllCfg().length;
  const { tower } = petTowerOf(player);
  // The best layer is the top one, and the current layer is one more: with 50 storeys, 50 and 51.
  Object.assign(tower, { layerMax: storeys, layer: storeys + 1, start: true });
  fairiesOf(player).towerArr = BOOK_TYPES.map((fairyBookType) => {
    const floors = VQMuteTowerTbl.getAllCfg().filter(({ tower_id }) => tower_id === fairyBookType);
    // As in the pet tower, the current id goes one past the end: if the last floor is 130, towerId
    // is 131, and lastTowerId and rewardId are 130.
    const { id } = floors.at(-1)!;
    return FairyTower.with({ fairyBookType, towerId: id + 1, lastTowerId: id, rewardId: id });
  });
}

function raiseGuild(player: Player, guild: Guild): void {
  const { server, states } = player;
  guild.data.level = GUILD_LEVEL;
  const top = { level: GUILD_LEVEL, exp: 1234 };
  // A state that has not been created yet is missing from the entries. The values then go into a
  // throwaway object and nothing changes, so whoever needs these levels must have the states made
  // first.
  Object.assign(states.entries.get("guildMine")?.value ?? {}, top);
  Object.assign(guild.states.entries.get("guildMineTeam")?.value ?? {}, top);
  Object.assign(guild.states.entries.get("escortExp")?.value ?? {}, {
    week: PLENTY,
    time: server.now,
  });
  Object.assign(guild.states.entries.get("guildGifts")?.value ?? {}, {
    level: most(VQGuildGiftLvTbl.getAllCfg().map(({ id }) => id)),
  });
  // Level and score are set together, the score worked out from the level, so that the two agree.
  for (const kind of wonderKinds) {
    const level = most(VQGuildWonderTbl.getCfgArr(kind).map(({ wonder_level }) => wonder_level));
    Object.assign(wondersOf(guild)[kind], { level, score: scoreFor(kind, level) });
  }
}
