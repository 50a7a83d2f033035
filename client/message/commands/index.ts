import type { BeastCommands } from "./beast";
import type { CommerceCommands } from "./commerce";
import type { CoreCommands } from "./core";
import type { ExplorationCommands } from "./exploration";
import type { FightsCommands } from "./fights";
import type { GrowthCommands } from "./growth";
import type { GuildCommands } from "./guild";
import type { GuildCompetitionCommands } from "./guildCompetition";
import type { GuildPlacesCommands } from "./guildPlaces";
import type { GuildTrialCommands } from "./guildTrial";
import type { GuildWorksCommands } from "./guildWorks";
import type { GuildWorldCommands } from "./guildWorld";
import type { PartnersCommands } from "./partners";
import type { PetsCommands } from "./pets";
import type { PlayModesCommands } from "./playModes";
import type { ProgressionCommands } from "./progression";
import type { SeasonCommands } from "./season";
import type { SocialCommands } from "./social";
import type { StonesCommands } from "./stones";
import type { TeamCommands } from "./team";
import type { TeamChallengeCommands } from "./teamChallenge";
import type { TournamentCommands } from "./tournament";
import type { TradeCommands } from "./trade";

export { fromJson, type InventoryText, type Json, type Parsed, type Plain, toJson } from "../json";
export { eCmdType } from "./eCmdType";
export type * from "./beast";
export type * from "./commerce";
export type * from "./core";
export type * from "./exploration";
export type * from "./fights";
export type * from "./growth";
export type * from "./guild";
export type * from "./guildCompetition";
export type * from "./guildPlaces";
export type * from "./guildTrial";
export type * from "./guildWorks";
export type * from "./guildWorld";
export type * from "./partners";
export type * from "./pets";
export type * from "./playModes";
export type * from "./progression";
export type * from "./season";
export type * from "./social";
export type * from "./stones";
export type * from "./team";
export type * from "./teamChallenge";
export type * from "./tournament";
export type * from "./trade";

/** The layout of every command: `value` and `strvalue` go up, `value2` and `value1` come down. */
export interface Commands
  extends
    CoreCommands,
    BeastCommands,
    TradeCommands,
    FightsCommands,
    PetsCommands,
    ExplorationCommands,
    ProgressionCommands,
    PartnersCommands,
    GrowthCommands,
    TeamCommands,
    TeamChallengeCommands,
    GuildCommands,
    GuildWorksCommands,
    GuildWorldCommands,
    GuildPlacesCommands,
    GuildCompetitionCommands,
    GuildTrialCommands,
    SocialCommands,
    TournamentCommands,
    PlayModesCommands,
    SeasonCommands,
    CommerceCommands,
    StonesCommands {}
