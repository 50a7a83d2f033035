import { Game2ClientArray } from "./registry";

let loading: Promise<void> | undefined;

export class Client2GameMsgInit {
  /** Whether every record class has its message id. */
  static get isReady(): boolean {
    return Game2ClientArray.length > 0;
  }

  /** Loads the catalogue, which the login screen does not wait for. A failed load may be retried. */
  static init(): Promise<void> {
    return (loading ??= import("../catalogue").then(
      ({ registerCatalogue }) => registerCatalogue(),
      (failure: unknown) => {
        loading = undefined;
        throw failure;
      },
    ));
  }
}
