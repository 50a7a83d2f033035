/** A player whose every growth has come to its last level. */
import { ExploreType } from "../client/message/enums";
import { FairyFetter, FairyFetterEffect } from "../client/message/game/FairyMsg";
import { GuildMasterLevel } from "../client/message/game/GuildMasterMsg";
import { OneFLData } from "../client/message/vq/VQPartnerMsg";
import { PARTS } from "../client/src/module/VQCultivation/rules";
import { ScoreKind } from "../client/src/module/VQSeason/rules";
import { BOOK_TYPES } from "../client/src/module/VQYaoMingLu/VQYaoMimgLuData";
import {
  VQAntiqueLibraryTbl,
  VQArtifactSkillLvTbl,
  VQCollectibleLibraryTbl,
  VQExploreChapterTbl,
  VQFairyFettetsTbl,
  VQFriendshipLedgerTbl,
  VQGuildMasterTbl,
  VQHQ2FireTbl,
  VQMythicalAnimalsAwakeTbl,
  VQMythicalAnimalsTbl,
  VQPartnerInteractFurnitureLTbl,
  VQPartnerInteractIntimacyTbl,
  VQPartnerTurntableAddTbl,
  VQPlayerLevelTbl,
  VQRoleCultivationLevelTbl,
  VQRoleGradeTbl,
} from "../client/src/tbl";
import { setUpPlayer } from "../server/features/development";
import { beastOf } from "../server/features/beast/state";
import { fairiesOf } from "../server/features/fairyBook/state";
import { circleOf } from "../server/features/friends/ties";
import { guildOf } from "../server/guilds";
import type { Player } from "../server/Player";

/** More than any last level asks for. */
const PLENTY = 9_999_999;
const GUILD_LEVEL = 20;

const most = (levels: readonly number[]): number => Math.max(...levels);

/** Of one who is in a guild and has been online. He sees it at his next login. */
export function growToTheTop(player: Player): void {
  const { data, server, account } = player;
  setUpPlayer(server, {
    account,
    shipGrade: most(VQRoleGradeTbl.getAllCfg().map(({ id }) => id)),
    cLv: VQPlayerLevelTbl.maxLevel,
    chapter: VQExploreChapterTbl.getAllCfg().findLast(
      ({ chapterType }) => chapterType === ExploreType.explore,
    )?.id,
    beastStage: most(VQMythicalAnimalsTbl.getAllCfg().map(({ stage }) => stage)),
  });
  const parts = VQRoleCultivationLevelTbl.getAllCfg();
  data.shipLvArr = PARTS.map((part) =>
    most(parts.filter(({ part_type }) => part_type === part).map(({ level }) => level)),
  );
  data.keYinData.exp = PLENTY;
  data.vq_antique.tujianLv = VQAntiqueLibraryTbl.getAllCfg().at(-1)!.libraryLv;
  for (const { id, unlockValue } of VQArtifactSkillLvTbl.getAllCfg())
    data.vq_artifact.skillDic[id] = unlockValue.length;
  for (const { volume, libraryLv } of VQCollectibleLibraryTbl.getAllCfg())
    data.collectionUserData.libraryData.libraryLv[volume - 1] = libraryLv;
  for (const { id } of VQFriendshipLedgerTbl.getAllCfg())
    data.flData.dic[id] = OneFLData.with({ cfgId: id, lv: 10 });
  Object.assign(data.vq_partner, {
    isOpenInteract: true,
    iLv: most(VQPartnerInteractIntimacyTbl.getAllCfg().map(({ id }) => id)),
    fLv: most(VQPartnerInteractFurnitureLTbl.getAllCfg().map(({ id }) => id)),
    ptAddId: most(VQPartnerTurntableAddTbl.getAllCfg().map(({ id }) => id)),
  });
  data.userGuildMasterData.guildMasterLevelList = VQGuildMasterTbl.getAllCfg().map(({ id }) =>
    GuildMasterLevel.with({ guildMasterId: id, level: 100 }),
  );
  for (const { skillid, level } of VQMythicalAnimalsAwakeTbl.getAllCfg())
    beastOf(player).awake[skillid] = [0, level];
  data.vq_horcruxData.fire.lv = most(VQHQ2FireTbl.getAllCfg().map(({ level }) => level));
  fairiesOf(player).fetterArr = BOOK_TYPES.map((fairyBookType) =>
    FairyFetter.with({
      fairyBookType,
      soul: PLENTY,
      effectArr: VQFairyFettetsTbl.getFettersByType(fairyBookType).map(({ id }) =>
        FairyFetterEffect.with({ fetterId: id, starLv: 5 }),
      ),
    }),
  );
  const { bp, scoreDic } = data.seasonData;
  Object.assign(bp, { exp: PLENTY, lv: 30, rnLv: 30, raLv: 30 });
  const kinds = [ScoreKind.Gameplay, ScoreKind.Progression, ScoreKind.Collection];
  for (const score of Object.values(scoreDic)) {
    score.rewardId = PLENTY;
    for (const kind of kinds) {
      score.branchDic[(kind - 1) * 100 + 1] = PLENTY;
      score.levelDic[kind] = PLENTY;
    }
  }
  for (const tie of circleOf(player).ties.values())
    Object.assign(tie, { degree: PLENTY, intimacy: PLENTY });
  const guild = guildOf(player);
  if (!guild) throw new Error("he is in no guild");
  guild.data.level = GUILD_LEVEL;
  const top = { level: GUILD_LEVEL, exp: 1234 };
  Object.assign(player.states.entries.get("guildMine")?.value ?? {}, top);
  Object.assign(guild.states.entries.get("guildMineTeam")?.value ?? {}, top);
  Object.assign(guild.states.entries.get("escortExp")?.value ?? {}, {
    week: PLENTY,
    time: server.now,
  });
}
