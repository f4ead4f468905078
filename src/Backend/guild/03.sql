-- When its name was changed last.
ALTER TABLE guild ADD COLUMN renamed bigint NOT NULL DEFAULT 0;

-- What a member has done to the boss in the season before the one that his row is of: after a season's end the best are rewarded.
ALTER TABLE guild_member ADD COLUMN last_boss_damage bigint NOT NULL DEFAULT 0;

-- Fights that were paid for and not yet reported, and the season that they are of.
ALTER TABLE guild_member ADD COLUMN open_fights integer NOT NULL DEFAULT 0;
ALTER TABLE guild_member ADD COLUMN fight_season bigint NOT NULL DEFAULT 0;
