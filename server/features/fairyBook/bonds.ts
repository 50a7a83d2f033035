/*
 * Handles three requests on a player's fairy books: raising a bond by a star, raising a skill by a
 * level, and resetting a skill or a whole book. Each handler works on a copy of the book, checks
 * the request against it, moves the items, and then stores the copy through `keepBook`, which also
 * works out the player's attributes and power anew. Bonds bring soul, and soul in turn opens the
 * levels of skills.
 */
import { FunctionOpenType, GrowthLine } from "../../../client/message/enums";
import {
  FairyFetter,
  FairyFetterEffect,
  FairySkill,
  ResetFetterC2GS,
  UpgradeFairySkillC2GS,
  UpgradeFetterC2GS,
  UpgradeFetterGS2C,
} from "../../../client/message/game/FairyMsg";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { ItemGS2C } from "../../../client/message/game/ItemGS2C";
import { sumProps } from "../../../client/src/module/VQProp/attributes";
import { setLineProps } from "../../../client/src/module/VQProp/growthLines";
import {
  bookProps,
  bookRefund,
  gradeBySoul,
  hasBadges,
  skillCost,
  skillRefund,
  skillsOf,
  starsOf,
} from "../../../client/src/module/VQYaoMingLu/rules/book";
import { VQFairyFettetsTbl, VQFairySkillTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { book as bookDelta, grant, pay, refreshPower, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { fairiesOf } from "./state";

/** Raising and resetting the bonds and skills of a book. */
export function bonds(server: GameServer): void {
  server.onRecord(UpgradeFetterC2GS, (player, { fetterId, starLv }) => {
    requireFunction(player, FunctionOpenType.YaoMingLu, server.now);
    const row = VQFairyFettetsTbl.getCfg(fetterId) ?? refuse(Refused.BadRequest);
    const book = copyOfBook(player, row.fairyNamebook_ID);
    const held = book.effectArr.find((effect) => effect.fetterId === fetterId);
    // Stars rise one by one: a bond not yet held takes star 1, one at star 2 takes star 3. A
    // request sent twice is refused the second time. It also keeps `starLv` at 1 or more, so that
    // the index below can't become -1 and pick the last star.
    if (starLv !== (held?.starLv ?? 0) + 1) refuse(Refused.Outdated);
    const star = starsOf(fetterId).at(starLv - 1) ?? refuse(Refused.TopLevel);
    if (!hasBadges(player.data.bagData.badgeArr, star.needBadge)) refuse(Refused.TooFewItems);

    // Negative counts make the booking take the badges away.
    const badgeArr = star.needBadge.map(([id, count]) => ItemGS2C.of(id, -count));
    player.send(bookDelta(player, InventoryAddGS2C.with({ badgeArr })));
    if (held) held.starLv = starLv;
    else book.effectArr.push(FairyFetterEffect.with({ fetterId, starLv }));
    book.soul += star.getSoul;
    keepBook(player, book);
    player.send(UpgradeFetterGS2C.with({ fetterId, starLv, addSoul: star.getSoul, fetter: book }));
  });

  server.onRecord(UpgradeFairySkillC2GS, (player, { fairyBookType, skillId, nextLv }) => {
    requireFunction(player, FunctionOpenType.YaoMingLu, server.now);
    const book = copyOfBook(player, fairyBookType);
    const skill =
      skillsOf(fairyBookType, book).find((one) => one.skillId === skillId) ??
      refuse(Refused.BadRequest);
    if (nextLv !== skill.lv + 1) refuse(Refused.Outdated);
    const next = VQFairySkillTbl.getCfgBySkill(skillId, nextLv) ?? refuse(Refused.TopLevel);
    const [grade] = gradeBySoul(fairyBookType, book.soul);
    // Soul is a threshold here and isn't spent: a skill level costs the items of `skillCost`,
    // while the book's soul stays as it is.
    if (grade < skill.unlockGrade || book.soul < next.upneedExp) refuse(Refused.ConditionUnmet);

    player.send(pay(player, skillCost(skillId, nextLv)));
    // The old entry is dropped before the new one is added, so a skill has one level in the book.
    book.skillArr = [
      ...book.skillArr.filter((one) => one.skillId !== skillId),
      FairySkill.with({ skillId, lv: nextLv }),
    ];
    keepBook(player, book);
    player.send(book);
  });

  server.onRecord(ResetFetterC2GS, (player, { fairyBookType, resetBadge, skillId }) => {
    const book = copyOfBook(player, fairyBookType);
    const level = book.skillArr.find((one) => one.skillId === skillId)?.lv ?? 0;
    // The refund is worked out from what the book still holds, so it must come before the clearing
    // below. A skill not in the book counts as level 0.
    const refund = resetBadge ? bookRefund(book) : skillRefund(skillId, level);
    // With nothing to give back, a repeated reset ends here and pays no second refund.
    if (refund.length === 0) refuse(Refused.Outdated);

    if (resetBadge) Object.assign(book, { effectArr: [], skillArr: [], soul: 0 });
    else book.skillArr = book.skillArr.filter((one) => one.skillId !== skillId);
    player.send(grant(player, refund));
    keepBook(player, book);
    player.send(book);
  });
}

/** A refused request leaves no empty book behind. */
function copyOfBook(player: Player, fairyBookType: number): FairyFetter {
  const held = fairiesOf(player).fetterArr.find((one) => one.fairyBookType === fairyBookType);
  return held?.copyOne() ?? FairyFetter.with({ fairyBookType });
}

function keepBook(player: Player, book: FairyFetter): void {
  const fairies = fairiesOf(player);
  // Replaces the book of the same type, or adds it if it is new. What is stored is a copy, apart
  // from the object that the handlers go on to send.
  fairies.fetterArr = [
    ...fairies.fetterArr.filter((one) => one.fairyBookType !== book.fairyBookType),
    book.copyOne(),
  ];
  // Summed over all books each time instead of adding a difference, so a reset lowers the
  // attributes by the same path as a raise lifts them. The power is refreshed after it, as it
  // builds on these attributes.
  setLineProps(
    GrowthLine.FairyBook,
    player.data,
    sumProps(fairies.fetterArr.map((one) => bookProps(one, true))),
  );
  refreshPower(player);
}
