/*
 * Checks the crowd of a stone sale, the chat bar below it and the knocks on the stone. Every test
 * gets a new, empty crowd on a fresh start. Time in the crowd is moved by calling _update with
 * milliseconds, which makes distances and deadlines exact; play is used where animations or timers
 * have to run on. The tests look at the crowd's inner arrays directly, so they depend on the order
 * in which players and lines are kept there.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Skeleton, stage, uiRoot } from "../../../../engine";
import { freshStart, play } from "../../../../testing/bench";
import { enumChatType } from "../../../message/enums";
import { UI_ChatInputView } from "../../../res/ui/VQChatInput";
import { UI_PlayerContainer } from "../../../res/ui/VQGambleStoneCommon";
import { ChatContentVo } from "../chat/ChatContentVo";
import "../VQHead/VQHead";
import { PlayerContainer } from "./PlayerContainer";
import { StoneChatBar } from "./StoneChatBar";
import { knockStep, playKnock } from "./stoneKnock";

const guest = (username: string) => ({
  username,
  nickname: username,
  cLv: 12,
  curTitle: 0,
  headIcon: 1,
});
/**
 * Speaks in the stone sale's channel unless told otherwise; another channel serves to show that
 * its lines are ignored.
 */
const line = (username: string, content: string, channel = enumChatType.gambleStone) =>
  ChatContentVo.with({ ...guest(username), content, channel });

let crowd: PlayerContainer;
const seated = () => crowd._players.map(({ username }) => username);

beforeEach(() => {
  freshStart();
  crowd = new PlayerContainer().wrap(uiRoot.addChild(UI_PlayerContainer.create()));
});

test("everybody sits once, and a full room neither seats nor hears whoever comes later", () => {
  // With two seats, A and B fill the room. The second A takes no seat, C finds none and his line
  // is dropped, and A's line fails on its channel, so only B's is left.
  crowd._posArr = crowd._posArr.slice(0, 2);
  crowd._onGetPlayers([guest("A"), guest("B"), guest("A")]);
  crowd._onGetPlayers([guest("C")]);
  crowd._onChatUpdate(line("C", "有座吗"));
  crowd._onChatUpdate(line("A", "世界频道的", enumChatType.world));
  crowd._onChatUpdate(line("B", "加价！"));
  expect(seated()).toEqual(["A", "B"]);
  expect(new Set(crowd._players.map(({ pos }) => pos)).size).toBe(2);
  expect(crowd._barrageArr.map(({ m_title }) => m_title.plainText)).toEqual(["B：加价！"]);
});

test("what players call themselves and what they write shows letter for letter", () => {
  const shouted = crowd.createBarrage({
    nickName: "[b]大[/b]",
    content: "<img src='x'/>[u]玉[/u]",
  });
  // Compares the plain text, where any tag that had been interpreted would be missing.
  expect(shouted.m_title.plainText).toBe("[b]大[/b]：<img src='x'/>[u]玉[/u]");
});

test("the keyboard's own key sends what stands in the bar", () => {
  const bar = new StoneChatBar().wrap(uiRoot.addChild(UI_ChatInputView.create()));
  const send = vi.fn();
  // The bar asks wayOut at the moment of sending, so replacing it on the instance is enough to
  // catch the line.
  bar.wayOut = () => send;
  bar.ui.m_input.m_input.type("好玉");
  bar.ui.m_input.m_input.submit();
  expect(send).toHaveBeenCalledWith("好玉", "", expect.any(Function));
});

test("a line crosses at 200 pixels a second, and goes once its end has passed the edge", () => {
  const { _barrageArr: lines } = crowd;
  const said = crowd.createBarrage({ nickName: "A", content: "好" });
  const from = said.x;
  crowd._update(500);
  // 500 ms at 200 pixels a second make 100 pixels.
  expect(from - said.x).toBe(100);
  // The right end now stands at x = 1, still inside, so the line stays. At -width it stands at 0,
  // and the line is removed and disposed. _update(0) makes the check without moving anything.
  said.x = 1 - said.width;
  crowd._update(0);
  expect(lines).toHaveLength(1);
  said.x = -said.width;
  crowd._update(0);
  expect([lines.length, said.isDisposed]).toEqual([0, true]);
});

test("of what was said while no frame came, only the newest lines fly", () => {
  const said = [..."一二三四五六七八"].map((content) =>
    crowd.createBarrage({ nickName: "A", content }),
  );
  // Eight lines without a frame leave the newest five. The frame that follows starts the count
  // anew, so the ninth joins them and makes six.
  expect(crowd._barrageArr).toEqual(said.slice(3));
  crowd._update(16);
  crowd.createBarrage({ nickName: "A", content: "九" });
  expect(crowd._barrageArr).toHaveLength(6);
});

test("what is said while he is away is not told when he is back", () => {
  stage.pageVisible = false;
  crowd._onChatUpdate(line("A", "绿了！"));
  crowd.addPaiMaiYuanBarrage("绿呢？刚才还在。");
  stage.pageVisible = true;
  // His line still gets A a seat; only the flying text is dropped while the page is hidden.
  expect([seated(), crowd._barrageArr]).toEqual([["A"], []]);
});

test("three pairs at most change places every six seconds, and nobody is lost", async () => {
  crowd._onGetPlayers([..."ABCDEFGHIJ"].map(guest));
  const places = () => crowd._players.map(({ pos }) => pos);
  const before = places();
  crowd._update(5999);
  expect(places()).toEqual(before);
  // 5999 + 50 passes the six seconds. The clock then restarts at 0 and does not carry the extra 49
  // ms over.
  crowd._update(50);
  const moved = places().filter((pos, at) => pos !== before[at]).length;
  expect([crowd._time, places().toSorted()]).toEqual([0, before.toSorted()]);
  // Each swap moves two players, so one to three pairs give 2, 4 or 6. The sorted places stay the
  // same, which shows that no seat was doubled or lost.
  expect([2, 4, 6]).toContain(moved);
  // Gives the walk time to end, after which everyone must stand exactly on the new seat.
  await play(700);
  crowd._items.forEach((item, at) => expect([item.x, item.y]).toEqual(crowd._posArr[places()[at]]));
});

test("the more signs, the harder the blow; the last one leads over to the show of the jade", async () => {
  // The first step whose bound is not below the count wins: 3 signs fall under the bound 5 and
  // give animation 2, while 11 lies past the last bound and gives none.
  const blows = [0, 2, 3, 7, 8, 10, 11].map((signs) => knockStep(signs)?.animation);
  expect(blows).toEqual([0, 1, 2, 3, 4, 5, undefined]);
  const sk = new Skeleton();
  const [played, filled] = [vi.spyOn(sk, "play"), vi.spyOn(sk, "setSlot")];
  playKnock(sk, crowd, 10, { stone: (step) => `stone_${step}`, jade: () => "icon/jade.png" });
  expect(filled).toHaveBeenCalledWith("yinyangjing", "icon/jade");
  expect(played).toHaveBeenLastCalledWith(5, false);
  // Just past the 300 ms after which the last knock starts the show.
  await play(320);
  expect(played).toHaveBeenLastCalledWith("show", false);
});
