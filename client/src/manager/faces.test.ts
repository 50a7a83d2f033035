/*
 * Checks that no client manager holds on to an old name once everyone in the guild has been
 * renamed. The members get recognisable names at the start, three days pass, and `keepers`
 * searches the managers' state for paths that still hold one. It must find some before the
 * renaming, and none after it or after a restart of the server.
 */
import { expect, test } from "vitest";
import { textsOnScreen } from "../../../engine";
import { enumChatType, RenameKind } from "../../message/enums";
import { GuideChgNicknameMSG } from "../../message/game/GLoginMsg";
import { post } from "../../../server/features/chat/lines";
import { guildOf } from "../../../server/guilds";
import { grant } from "../../../server/players";
import { play } from "../../../testing/bench";
import { startOnMainScreen } from "../../../testing/mainScreen";
import { managersState } from "../../../testing/managersState";
import { moveClock, restartServer } from "../../../testing/server";
import { PLAYERS } from "../../../testing/tapper";
import { RENAME_CARD } from "../module/VQSettings/rules";

const DAYS = 3;
/**
 * Anchored at both ends: `旧名3号` counts, with or without the prefix, but not a longer text that
 * merely contains it.
 */
const OLD = /^(提灯)?旧名\d+号$/;
/** Each window asks for these as it opens. */
const ASIDE = /voLoginData|otherUnionMineList|eleLord|hlTop10Data|contest|giftList/;

test("no manager keeps the name that the player or a member of his guild had before", async () => {
  const game = await startOnMainScreen({
    ...PLAYERS.member,
    prepare(own, world) {
      PLAYERS.member.prepare(own);
      for (const [at, one] of guildOf(own)!.members.entries()) one.data.nickname = `旧名${at}号`;
      own.data.svrOpenTime = world.openedAt;
    },
  });
  const { server, player } = game;
  // 72 hours in twelve steps of six, not in one leap.
  for (let hour = 0; hour < DAYS * 24; hour += 6) await moveClock(server, 6 * 3600);
  post(server, player, { type: enumChatType.world, msg: "有人吗" });
  await play(1000);
  const keepers = () =>
    [...managersState()].flatMap(([path, text]) =>
      OLD.test(text) && !ASIDE.test(path) ? path : [],
    );
  // Each path is cut to its first part, the manager's name. This guards the test itself: had
  // nobody kept an old name, the empty lists below would prove nothing.
  const holders = new Set(keepers().map((path) => path.split(".")[0]));
  expect([...holders]).toEqual(
    expect.arrayContaining(["ChatManager", "VQGongFuCtrl", "VQGuildHelpMgr", "VQGuildMgr"]),
  );

  for (const [at, member] of guildOf(player)!.members.entries()) {
    grant(member, [[RENAME_CARD, 1]]);
    // The rename message carries the looks as well, so each member's present ones are sent along
    // and only the nickname changes.
    const { headIcon, headUrl, sex, curChat: chat } = member.data;
    const looks = { headIcon, headUrl, sex, chat, type: RenameKind.Other };
    server.act(member, GuideChgNicknameMSG.with({ ...looks, nickname: `新名${at}号` }));
  }
  await play(1000);
  expect(keepers()).toEqual([]);
  expect(textsOnScreen()).toContain(`${player.data.nickname}：有人吗`);
  await restartServer(game);
  expect(keepers()).toEqual([]);
});
