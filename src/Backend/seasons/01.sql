-- A season that differs from the calendar.
CREATE TABLE season (
    kind          text NOT NULL,
    number        bigint NOT NULL,
    start_time    bigint NOT NULL,
    end_time      bigint NOT NULL,
    close_time    bigint NOT NULL,
    random_mutator_seed integer NOT NULL,
    map_id        integer NOT NULL,
    PRIMARY KEY (kind, number)
);
