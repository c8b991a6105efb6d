/** A grant of credits. */
export type CreditLot = {
  id: string;
  source: string;
  granted: number;
  remaining: number;
  grantedAt: string;
  /** Null for credits that stay until they are used. */
  expiresAt: string | null;
};

export type CreditBalance = {
  balance: number;
  /** "DEPLETED", or another when they run low; null when all is well. */
  alert: string | null;
  cycleStartedAt?: string;
};

/** What a school pays its AI with. */
export type CreditWallet = CreditBalance & {
  lots: CreditLot[];
  /** When the plan's pool is filled again, and with how much. */
  nextPoolResetAt: string | null;
  poolCredits: number;
};

export type CreditCharge = {
  id: string;
  occurredAt: string;
  action: string;
  /** Minutes of a lesson with AI, else a count. */
  quantity: number;
  /** "INSUFFICIENT" and "PARTIAL" took less than the price. */
  status: string;
  credits: number;
  creditsCharged: number;
  refunded: number;
};
